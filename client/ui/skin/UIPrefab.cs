using client.shell.behaviours;

namespace client.ui.skin;

/// <summary>
/// A placeholder. When it comes alive, what its function makes takes its name and
/// place, with some texts and pictures changed.
/// </summary>
public sealed class UIPrefab : Component
{
    /// <summary>Without one the placeholder just goes.</summary>
    public Func<Node>? Prefab;

    public ElementReplacer[] Replacements = [];

    /// <param name="g">Not read: it is always the own object that is replaced.</param>
    public void ReplaceWithPrefab(Node? g)
    {
        if (Prefab != null)
        {
            var copy = Prefab().Named(Node.Name);
            TakePlace(copy);
            foreach (var replacement in Replacements) replacement.ApplyBelow(copy);
        }
        Node.Destroy();
    }

    protected override void OnCreated() => ReplaceWithPrefab(Node);

    private void TakePlace(Node copy)
    {
        var hasRect = copy.HasRect;
        if (Node.Parent != null) copy.SetParent(Node.Parent);
        else Scenes.Add(copy);
        copy.Position = Node.Position;
        copy.Rotation = Node.Rotation;
        copy.Scale = Node.Scale;
        copy.Index = Node.Index;
        if (!hasRect) return;
        // The pivot comes first: changed after the offsets, it would move the copy.
        copy.Rect.Pivot = Rect.Pivot;
        copy.Rect.AnchorMax = Rect.AnchorMax;
        copy.Rect.AnchorMin = Rect.AnchorMin;
        copy.Rect.OffsetMax = Rect.OffsetMax;
        copy.Rect.OffsetMin = Rect.OffsetMin;
        HandOver<LayoutElement>(copy);
        HandOver<IndentByHeightFitter>(copy);
        HandOver<FitAspect>(copy);
    }

    // The layout heeds only the first of a kind on an object, so one that the template brings is overwritten.
    private void HandOver<T>(Node copy) where T : Component
    {
        if (Node.Get<T>() is not { } own) return;
        if (copy.Get<T>() is { } brought) brought.GetCopyOf(own);
        else copy.AddComponent(own);
    }

    /// <summary>
    /// What is changed on one object of the copy: the one at the path
    /// <see cref="ChildName"/>, or the copy itself.
    /// </summary>
    public sealed record ElementReplacer(
        string ChildName = "", string TextLocalizationModule = "", string TextLocalizationKey = "", Sprite? Image = null, Texture? RawImage = null)
    {
        internal void ApplyBelow(Node copy)
        {
            if ((ChildName == "" ? copy : copy.Find(ChildName)) is not { } target) return;
            if (TextLocalizationKey != "")
                target.Get<Label>()?.Key(TextLocalizationModule, TextLocalizationKey);
            if (Image != null && target.Get<Image>() is { } image) image.Sprite = Image;
            if (RawImage != null && target.Get<RawImage>() is { } raw) raw.Texture = RawImage;
        }
    }
}
