using System.Globalization;

namespace client.diagnostics.panels;

/// <summary>A panel to move and resize, with the brand's logo and its skin colour at several brightnesses.</summary>
public static class SkinScene
{
    private static readonly float[] modifiers = [-0.2f, -0.1f, 0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f];

    public static void Open()
    {
        var grid = Box([.. modifiers.Select(modifier => Placeholder(modifier).Node)]).Stretch(28, 100, 28, 44);
        grid.Add(new ScalableGridLayoutGroup { cellSize = new Vector2(150, 60), spacing = new Vector2(8) });
        grid.Add(new Mask());
        var grip = Picture("icons/zoomin").In(Look.BrassLine).Named("Grip").Size(26, 26).At(Edge.BottomRight, 14, 14);
        var logo = ClientSpecificTexture.Of(ClientSpecificTexture.TextureType.Logo).Size(28, 56);
        var title = Row(14, logo, Kit.Title(ClientConfig.Current.AppName)).At(Edge.TopLeft, 28, 26);
        var plate = Kit.Plate(title, grid, grip).Size(560, 360).At(Edge.TopLeft, 220, 170);
        var panel = plate.Node.Add(new ResizablePanel { resizeRect = grip, minimumSize = new Vector2(380, 280) });

        // The layout that it was built with can be had back, whatever was done to it.
        var built = new SavedWindowLayout();
        built.Save(plate);
        built.savedChildren = built.savedChildren[..1];
        plate.Holding(Kit.FlatIcon("icons/repeat", () => built.Load(plate)).Named("ResetButton").At(Edge.TopRight, 20, 28));
        TableScenes.Put(plate);
        panel.Open();
    }

    private static UIPrefab Placeholder(float modifier)
    {
        return new UIPrefab
        {
            Prefab = () => new SkinnedImage { SpriteName = "menu-entry-white", BrightnessModifier = modifier }
                .Holding(Kit.Strong(modifier.ToString("+0.0;−0.0;0", CultureInfo.InvariantCulture))),
        };
    }
}
