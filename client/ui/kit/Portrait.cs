namespace client.ui.kit;

/// <summary>
/// A player's round picture, with the ring of a colour note, the brass key of a VIP and the dot of who is in.
/// </summary>
public sealed class Portrait : Component
{
    private static readonly Color shade = new(0, 0, 0, 0.4f);

    public Image Ring = null!, Face = null!, Key = null!, Dot = null!;

    /// <summary>The picture, by name or as it came from the web.</summary>
    public string? Picture
    {
        get => Face.SpriteName;
        set => Face.SpriteName = value;
    }

    /// <summary>The colour that the player noted for this one; none leaves a soft edge.</summary>
    public void Note(Color? colour)
    {
        var width = colour == null ? -2 : -4;
        Ring.Color = colour ?? shade;
        Ring.Stretch(width, width, width, width);
    }

    /// <summary>Shows the dot: green for who is in, grey for who is not, none hides it.</summary>
    public void ShowDot(bool? online)
    {
        Dot.Node.Parent!.Show(online != null);
        Dot.Color = online == true ? Look.Online : Look.Haze;
    }

    protected override void Build() => Compose(
        Ring = Ui.Picture("").In(shade).Stretch(-2, -2, -2, -2),
        Face = Ui.Picture("faces/nobody").Stretch(),
        Key = Ui.Picture("badges/vip").Size(22, 22).At(Edge.BottomLeft, -6, -2).Show(false),
        Ui.Picture("", Dot = Ui.Picture("").Stretch(3, 3, 3, 3)).In(Look.Night800).Size(20, 20).At(Edge.BottomRight, -5, -3).Show(false));

    protected override void OnCreated()
    {
        Ring.Corners = Face.Corners = 500;
        Dot.Corners = Dot.Node.Parent!.Get<Image>()!.Corners = 10;
        Ring.TakesClicks = Key.TakesClicks = Dot.TakesClicks = Dot.Node.Parent!.Get<Image>()!.TakesClicks = false;
    }
}
