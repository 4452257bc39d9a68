/*
 * Paints the wood, brass and numbers that WheelMeshes lays over its shapes, and with Whole a
 * complete flat wheel. Each method works from the ground up, and later strokes cover earlier ones,
 * so the order of calls is part of the picture. Outwards is towards negative y; a turned pen lasts
 * until its using scope ends, so the turns in a loop don't add up.
 */
using client.games.casino.roulette.table;
using core.models.casino;
using static client.games.casino.roulette.wheel.WheelShape;

namespace client.games.casino.roulette.wheel;

/// <summary>
/// A wheel as seen from above, with a radius of 1: veneer, inlays, numbers, and the shade in its hollows.
/// </summary>
internal static class WheelPaint
{
    private const int Veneers = 8;

    /// <summary>
    /// The shadow's own colour at an alpha of 0, so that shades running out into it fade without
    /// changing their hue.
    /// </summary>
    private static readonly Color none = Finish.Shadow.WithAlpha(0), grain = Color.Hex("#200806"), figure = Color.Hex("#C8743C");

    public static void Bowl(Pen pen)
    {
        // The fixed seed gives the same grain on each call. The strokes below draw from it one
        // after another, so another count in one of them changes the grain of those that follow.
        var random = new Random(3);
        pen.Shade(Rim, 1.02f, Finish.Wood, Color.Hex("#7C3622"), Color.Hex("#682A1C"), Color.Hex("#3A1510"));
        Rings(pen, random, Rim + 0.01f, 1, 420);
        pen.Shade(Track, Rim, Color.Hex("#3C1812"), Color.Hex("#2C120E"), Color.Hex("#120807"));
        Rings(pen, random, Track, Rim - 0.02f, 90);
        pen.Shade(Apron - 0.02f, Track, Color.Hex("#6A2C1C"), Color.Hex("#8A4226"), Color.Hex("#7A3620"));
        Rays(pen, random, Apron, Track, 900);
        // The joints fall midway between the diamonds, at 22.5, 67.5 degrees and so on, as long as
        // there are as many veneers as diamonds.
        for (var i = 0; i < Veneers; i++)
        {
            using var turned = pen.At(0, 0, 360f * (i + 0.5f) / Veneers);
            pen.Line(new(0, -Apron), new(0, -Track), grain.WithAlpha(0.55f), 0.0025f);
            pen.Line(new(0, -Rim), new(0, -1), grain.WithAlpha(0.4f), 0.002f);
        }
        Inlay(pen, Rim + 0.007f, 0.015f);
        Inlay(pen, Track, 0.004f);
        Inlay(pen, Apron + 0.006f, 0.009f);
        for (var i = 0; i < Diamonds; i++)
        {
            using var turned = pen.At(0, 0, 360f * i / Diamonds);
            using var there = pen.At(0, -DiamondsAt);
            // Larger by 0.005 than the brass that WheelMeshes sets on it, so that a dark border
            // shows around it.
            var (x, y) = (DiamondSize(i).X + 0.005f, DiamondSize(i).Y + 0.005f);
            pen.Shape([new(-x, 0), new(0, -y), new(x, 0), new(0, y)], Look.BrassDeep, grain.WithAlpha(0.45f), 0.004f);
        }
    }

    /// <summary>Half a diamond's length along the ball's way, and across it: they lie and stand in turn.</summary>
    public static Vector2 DiamondSize(int index) => index % 2 == 0 ? new(0.034f, 0.013f) : new(0.014f, 0.03f);

    public static void Rotor(Pen pen, WheelKind kind)
    {
        pen.Band(Pockets, Apron + 0.02f, Finish.Ebony);
        for (var i = 0; i < kind.Numbers.Length; i++)
        {
            using var turned = pen.At(0, 0, i * kind.Step);
            var number = kind.Numbers[i];
            // Begins half a step early to centre the field on its number: on the European wheel, 0
            // covers -4.86 to 4.86 degrees. It starts at Pockets, so the pocket has the colour of
            // its number.
            pen.Band(Pockets, Apron, Finish.Of(number), -kind.Step / 2, kind.Step);
            pen.Write(RouletteNumbers.Text(number), 0, -0.666f, 0.066f, Look.Paper, Font.Get(FontName.Amount, true), 0.086f);
        }
        var deep = Finish.Shadow.WithAlpha(0.72f);
        var shallow = Finish.Shadow.WithAlpha(0.2f);
        // Dark at both walls and lighter between them, which makes the flat colour look hollow. It
        // is translucent and has to come after the fields.
        pen.Shade(Pockets, Numbers - 0.008f, deep, shallow, shallow.WithAlpha(0.12f), shallow.WithAlpha(0.12f), shallow, deep);
        // A loop of its own, because a line on the border of two fields would be half covered by
        // the next field.
        for (var i = 0; i < kind.Numbers.Length; i++)
        {
            using var turned = pen.At(0, 0, (i + 0.5f) * kind.Step);
            // Three translucent lines, each narrower, make a soft edge: the alpha of 0.2 adds up
            // to 0.36 and then about 0.49 in the middle.
            foreach (var width in (float[])[0.034f, 0.024f, 0.015f])
                pen.Line(new(0, -Pockets), new(0, -Numbers), shallow, width);
            pen.Line(new(0, -Pockets), new(0, -Numbers), Look.BrassDeep, 0.008f);
            pen.Line(new(0, -Numbers), new(0, -Apron), Finish.Brass, 0.0042f);
        }
        Inlay(pen, Apron - 0.009f, 0.005f);
        pen.Band(Apron - 0.005f, Apron + 0.02f, Color.Hex("#120807"));
        Inlay(pen, Numbers - 0.003f, 0.011f);
        Cone(pen);
    }

    /// <summary>The whole wheel for a flat picture, with the turret painted on.</summary>
    public static void Whole(Pen pen, WheelKind kind, float turn)
    {
        // The shadow that the wheel casts around itself. It comes first, so that the wheel covers
        // its inner part.
        pen.Shade(0.9f, 1.16f, Finish.Shadow, Finish.Shadow.WithAlpha(0.45f), none);
        // The turn ends with this block, so the bowl and its diamonds stay upright. Bowl comes
        // last because its paint starts at Apron - 0.02 and covers the rotor's overlapping edge.
        using (pen.At(0, 0, turn))
        {
            Rotor(pen, kind);
            for (var arm = 0; arm < 4; arm++)
            {
                using var turned = pen.At(0, 0, 90 * arm);
                pen.Shape([new(-0.014f, 0), new(-0.008f, -0.25f), new(0.008f, -0.25f), new(0.014f, 0)], Finish.Brass, Look.BrassEdge, 0.003f);
                using var knob = pen.At(0, -0.26f);
                pen.Shade(0, 0.028f, Look.Paper, Finish.Brass, Look.BrassEdge);
            }
            pen.Shade(0, 0.125f, Look.Paper, Finish.Brass, Look.BrassEdge, Look.BrassLight, Look.BrassDeep, Finish.Brass, Look.BrassEdge);
        }
        Bowl(pen);
    }

    private static void Cone(Pen pen)
    {
        pen.Shade(0, Pockets, Color.Hex("#5A2418"), Color.Hex("#7E3822"), Color.Hex("#8E4628"), Color.Hex("#6A2C1C"));
        // Darkens every second veneer, here 0 to 45 degrees, 90 to 135 and so on, so that
        // neighbours differ.
        for (var i = 0; i < Veneers; i += 2)
            pen.Band(0.1f, Pockets, grain.WithAlpha(0.2f), 360f * i / Veneers, 360f / Veneers);
        Rays(pen, new Random(5), 0.12f, Pockets, 900);
        Inlay(pen, Pockets - 0.004f, 0.012f);
        Inlay(pen, 0.335f, 0.005f);
        pen.Shade(0, 0.21f, Finish.Shadow, Finish.Shadow, Finish.Shadow.WithAlpha(0.45f), none);

        // The lamp hangs nearly above, so the arms' shadows may turn with them.
        for (var arm = 0; arm < 4; arm++)
        {
            using var turned = pen.At(0, 0, 90 * arm);
            foreach (var width in (float[])[0.04f, 0.028f, 0.016f])
                pen.Line(default, new(0, -0.24f), Finish.Shadow.WithAlpha(0.1f), width);
            // At the same 0.26 from the middle as the knobs of the arms in WheelMeshes, so that
            // each shadow lies under its knob.
            using var knob = pen.At(0, -0.26f);
            pen.Shade(0, 0.046f, Finish.Shadow.WithAlpha(0.4f), Finish.Shadow.WithAlpha(0.28f), none);
        }
    }

    private static void Inlay(Pen pen, float radius, float width)
    {
        // The dark band sticks out by 0.002 on either side of the brass that covers it, as a
        // joint. A width of 0.004 at 0.835 gives brass from 0.833 to 0.837 and dark from 0.831 to
        // 0.839.
        pen.Band(radius - width / 2 - 0.002f, radius + width / 2 + 0.002f, grain.WithAlpha(0.6f));
        pen.Shade(radius - width / 2, radius + width / 2, Look.BrassDeep, Look.BrassLight, Finish.Brass, Look.BrassDeep);
    }

    // Grain that runs around the wheel.
    private static void Rings(Pen pen, Random random, float inner, float outer, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Each fibre is an arc of 12 to 72 degrees, 0.001 to 0.004 wide, so that no ring
            // closes.
            var radius = float.Lerp(inner, outer, random.NextSingle());
            pen.Band(radius, radius + 0.001f + 0.003f * random.NextSingle(), Fibre(random), 360 * random.NextSingle(), 12 + 60 * random.NextSingle());
        }
    }

    // Grain that runs towards its middle.
    private static void Rays(Pen pen, Random random, float inner, float outer, int count)
    {
        for (var i = 0; i < count; i++)
        {
            using var turned = pen.At(0, 0, 360 * random.NextSingle());
            // The product of two random shares is mostly small, so fibres tend to start near the
            // inner edge, and at the latest 0.6 of the way out. All reach the outer edge, up to
            // 0.004 off the straight line.
            var from = new Vector2(0, -float.Lerp(inner, outer, 0.6f * random.NextSingle() * random.NextSingle()));
            pen.Line(from, new(0.008f * (random.NextSingle() - 0.5f), -outer), Fibre(random), 0.001f + 0.003f * random.NextSingle());
        }
    }

    /// <summary>
    /// About one fibre in three is light and the others dark, at an alpha of 0.04 to 0.14, so that
    /// the grain builds up from many faint strokes.
    /// </summary>
    private static Color Fibre(Random random) =>
        (random.Next(3) == 0 ? figure : grain).WithAlpha(0.04f + 0.1f * random.NextSingle());
}
