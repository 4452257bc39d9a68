/*
 * Paints the cloth of one kind of roulette into a texture, the numbers first and then the fields
 * that carry words. Material() compares the captions of the present language with those printed
 * last, and has the texture painted anew only if they differ. Paint works in the table's lengths,
 * taken from ClothLayout, so whoever calls it must scale the pen's canvas to suit.
 */
using client.games.casino.roulette.table;
using core.models.casino;

namespace client.games.casino.roulette.board;

/// <summary>What is printed on the felt, in the player's language.</summary>
internal sealed class ClothPrint(RouletteVariant variant)
{
    private const float PixelsPerUnit = 760, Line = 0.0052f;

    /// <summary>
    /// The sheet covers x 0.72 to 3.58 and z -3.41 to -2.05. It must enclose the layout, which
    /// reaches from x 0.75 to 3.55 and from z -3.38 to -2.084; a field beyond it would be cut off.
    /// </summary>
    private static readonly Vector2 from = new(0.72f, -3.41f), size = new(2.86f, 1.36f);
    private static readonly Color thread = Color.Hex("#DDDEC9");

    /// <summary>
    /// Holds the positions that reach the last case of Caption. One that gets there without an
    /// entry throws.
    /// </summary>
    private static readonly Dictionary<string, string> captions = new()
    {
        ["E1st12"] = "FELT_FIRST_12",
        ["E2nd12"] = "FELT_SECOND_12",
        ["E3rd12"] = "FELT_THIRD_12",
        ["Eeven"] = "FELT_EVEN",
        ["Eodd"] = "FELT_ODD",
        ["s0_2_3"] = "FELT_ZERO_NEIGHBOURS",
        ["s0_spiel"] = "FELT_ZERO_GAME",
        ["sOrphelins"] = "FELT_ORPHANS",
        ["stier"] = "FELT_THIRDS",
    };

    private readonly Material material = Finish.Flat();
    private string printed = "";

    /// <summary>The sheet that carries a print, a hair above the felt.</summary>
    public static MeshRenderer NewSheet() =>
        new MeshRenderer { Mesh = MeshShapes.Plane(size.X, size.Y) }.Named("Print").Put(from.X + size.X / 2, 0.0008f, from.Y + size.Y / 2);

    /// <summary>Prints it when it is first asked for, and again after the language has changed.</summary>
    public Material Material()
    {
        // The joined captions serve as the mark of the language, so nobody has to report a change.
        // The material stays the same object and only its texture is exchanged.
        var words = string.Concat(captions.Keys.Select(Caption));
        if (words == printed) return material;
        printed = words;
        var (width, height) = ((int)(size.X * PixelsPerUnit), (int)(size.Y * PixelsPerUnit));
        material.Texture?.Free();
        material.Texture = Texture.PaintLater(width, height, canvas =>
        {
            // Turns table lengths into pixels. The far edge, z -2.05, is y 2.05 for the pen; the
            // shift by -3.41 + 1.36 = -2.05 brings it to the top of the picture.
            canvas.Scale(width / size.X, height / size.Y);
            canvas.Translate(-from.X, from.Y + size.Y);
            Paint(new Pen(canvas), variant);
        });
        return material;
    }

    /// <summary>
    /// Paints a cloth in the table's lengths, with -z as the pen's y. A cloth
    /// without words suits every language.
    /// </summary>
    public static void Paint(Pen pen, RouletteVariant variant, bool words = true)
    {
        for (var number = 0; number <= (variant == RouletteVariant.US ? RouletteNumbers.DoubleZero : 36); number++)
        {
            Outline(pen, ClothLayout.Outline(variant, number), Finish.Of(number));
            var middle = ClothLayout.Middle(variant, number);
            pen.Write(RouletteNumbers.Text(number), middle.X, -middle.Y, 0.115f, Look.Paper, Font.Get(FontName.Amount, true), 0.15f);
        }
        if (!words) return;
        foreach (var field in ClothLayout.OutsideFields) Field(pen, field, 0.086f);
        foreach (var field in ClothLayout.Series(variant)) Field(pen, field, 0.07f);
    }

    private static void Field(Pen pen, BetSpot field, float letters)
    {
        Outline(pen, ClothLayout.Corners(field.From, field.To), Color.Clear);
        var middle = field.Chips;
        // These two show their colour as a diamond, 0.26 wide and 0.116 deep, and need no caption.
        if (field.Position is "Ered" or "Eblack")
        {
            Vector2 along = new(0.13f, 0), across = new(0, 0.058f);
            var colour = field.Position == "Ered" ? Finish.Red : Finish.Black;
            Outline(pen, [middle - along, middle - across, middle + along, middle + across], colour);
            return;
        }
        // Leaves 0.025 free on either side: a dozen is 0.8 wide, so its words get 0.75.
        var room = field.To.X - field.From.X - 0.05f;
        pen.Write(Caption(field.Position), middle.X, -middle.Y, letters, Look.Ivory, Font.Get(FontName.Title, true), room);
    }

    /// <summary>
    /// A position that starts with "se" gives only its last character as the number, so a series is
    /// limited to one digit.
    /// </summary>
    private static string Caption(string position) => position switch
    {
        "E1to18" => "1–18",
        "E19to36" => "19–36",
        ['O', ..] => "2:1",
        ['s', 'e', .., var series] => Localized.Get("roulette", "FELT_SERIES", new LParams { ["number"] = $"{series}" }),
        _ => Localized.Get("roulette", captions[position]),
    };

    private static void Outline(Pen pen, Vector2[] corners, Color fill) =>
        pen.Shape([.. corners.Select(corner => corner with { Y = -corner.Y })], fill, thread, Line);
}
