namespace client.diagnostics.scenes;

/// <summary>Scales, mirrors, turns and crops a picture, a button for each.</summary>
public sealed class TextureUtilsTest : Component
{
    private const int ProcessedSide = 100;

    public Texture BaseTexture = null!;
    public RawImage Display = null!;
    public Toggle Rotate0 = null!, Rotate1 = null!, Rotate2 = null!, ToggleResize = null!, ToggleMirrorH = null!, ToggleMirrorV = null!;

    private Texture current = null!;

    public static void Open()
    {
        var test = new TextureUtilsTest { BaseTexture = Sample(100, 140) };
        SceneSheet.Show("Texture operations", test,
            ("Point × 2", test.PointScaleUp), ("Point ÷ 2", test.PointScaleDown),
            ("Bilinear × 2", test.BilinearScaleUp), ("Bilinear ÷ 2", test.BilinearScaleDown), ("Crop", test.Crop),
            ("Mirror left-right", test.MirrorHorizontal), ("Mirror top-bottom", test.MirrorVertical),
            ("Turn right", test.RotateClockwise), ("Turn left", test.RotateCounterClockwise), ("Reset", test.Reset));
    }

    /// <summary>A picture with fine lines, in which every turn and mirroring shows.</summary>
    public static Texture Sample(int width, int height) => new Texture(width, height).Paint(canvas =>
    {
        Assets.Picture("cards/back")!.DrawOn(canvas, new Vector2(width, height));
        Assets.Picture("faces/00")!.DrawOn(canvas, new Vector2(width * 0.6f));
    });

    public void Reset() => Take(BaseTexture.GetPixels(), BaseTexture.Width, BaseTexture.Height);

    public void PointScaleUp() => Scale(2, bilinear: false);

    public void PointScaleDown() => Scale(0.5f, bilinear: false);

    public void BilinearScaleUp() => Scale(2, bilinear: true);

    public void BilinearScaleDown() => Scale(0.5f, bilinear: true);

    public void MirrorHorizontal() => Apply(TextureUtils.MirrorHorizontal);

    public void MirrorVertical() => Apply(TextureUtils.MirrorVertical);

    public void RotateClockwise() => Apply(texture => TextureUtils.RotateCW90(texture, 1));

    public void RotateCounterClockwise() => Apply(texture => TextureUtils.RotateCCW90(texture, 1));

    public void Crop()
    {
        var (width, height) = (current.Width, current.Height);
        var pixels = TextureUtils.CropToSquare(current.GetPixels(), ref width, ref height);
        Take(pixels, width, height);
    }

    /// <summary>Does all that the switches ask for on the bare pixels, as is done with a player's photograph.</summary>
    public void Process()
    {
        var (width, height) = (current.Width, current.Height);
        var pixels = current.GetPixels();
        if (ToggleResize.IsOn)
        {
            pixels = TextureUtils.ThreadedScaleData(pixels, width, height, ProcessedSide, ProcessedSide, true);
            width = height = ProcessedSide;
        }
        if (Rotate1.IsOn || Rotate2.IsOn)
            pixels = TextureUtils.RotateCW90Data(pixels, ref width, ref height, Rotate1.IsOn ? 1 : 2);
        if (ToggleMirrorH.IsOn) TextureUtils.MirrorHorizontalData(pixels, width, height);
        if (ToggleMirrorV.IsOn) TextureUtils.MirrorVerticalData(pixels, width, height);
        Take(pixels, width, height);
    }

    protected override void Build()
    {
        var turns = Node.Add(new ToggleGroup());
        var switches = Column(4,
            Row(4, Rotate0 = Tab("0°", turns), Rotate1 = Tab("90°", turns), Rotate2 = Tab("180°", turns)),
            Switch("Resize to 100 × 100", ToggleResize = Toggle()),
            Switch("Mirror left-right", ToggleMirrorH = Toggle()),
            Switch("Mirror top-bottom", ToggleMirrorV = Toggle()),
            Button("Process", Process)).Fill();
        Rotate0.SetSilently(true);
        Compose(Box(Display = new RawImage()).Stretch(0, 0, 280, 0), switches.Size(260, 0).At(Edge.Right));

        static Node Switch(string caption, Toggle toggle) =>
            Kit.SwitchLine(Kit.Line(caption), toggle).Size(0, 38);
    }

    protected override void OnCreated() => Reset();

    private void Scale(float factor, bool bilinear) =>
        Apply(texture => TextureUtils.ThreadedScale(texture, (int)(texture.Width * factor), (int)(texture.Height * factor), bilinear));

    private void Apply(Action<Texture> operation)
    {
        operation(current);
        Show();
    }

    private void Take(Color[] pixels, int width, int height)
    {
        current = new Pixels(width, height, pixels).ToTexture();
        Show();
    }

    private void Show()
    {
        Display.Texture = current;
        Display.Size(current.Width, current.Height);
    }
}
