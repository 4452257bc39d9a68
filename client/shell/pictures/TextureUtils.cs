/*
 * Works on colour arrays in which the pixel at x, y has the index y * width + x. The methods that
 * take a Texture read its pixels, pass them to the matching Data method and write the result back.
 * Mirroring changes the array in place and goes through Change; turning goes through Turn, and it
 * and scaling can alter the size, so they write back through a new Pixels. CropToSquare works on
 * arrays only.
 */
namespace client.shell.pictures;

/// <summary>
/// Scales, mirrors, turns and crops pictures, such as those that players take of
/// themselves. The bottom row comes first.
/// </summary>
public static class TextureUtils
{
    /// <summary>Takes the nearest colours.</summary>
    [Given]
    public static Texture PointScale(Texture tex, int newWidth, int newHeight) =>
        ThreadedScale(tex, newWidth, newHeight, false);

    /// <summary>Mixes neighbouring colours.</summary>
    public static Texture BilinearScale(Texture tex, int newWidth, int newHeight) =>
        ThreadedScale(tex, newWidth, newHeight, true);

    /// <summary>Gives the texture another size, and returns it.</summary>
    public static Texture ThreadedScale(Texture tex, int newWidth, int newHeight, bool useBilinear)
    {
        var colors = ThreadedScaleData(tex.GetPixels(), tex.Width, tex.Height, newWidth, newHeight, useBilinear);
        new Pixels(newWidth, newHeight, colors).CopyTo(tex);
        return tex;
    }

    public static Color[] BilinearScaleData(Color[] col, int oldWidth, int oldHeight, int newWidth,
        int newHeight) =>
        ThreadedScaleData(col, oldWidth, oldHeight, newWidth, newHeight, true);

    /// <summary>The rows are shared out among the processors.</summary>
    public static Color[] ThreadedScaleData(Color[] col, int oldWidth, int oldHeight, int newWidth,
        int newHeight, bool useBilinear)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(newWidth, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(newHeight, 1);
        // A size whose product exceeds an int raises an OverflowException instead of wrapping
        // round.
        var result = new Color[checked(newWidth * newHeight)];
        Action<int> row = useBilinear ? Mixed : Nearest;
        var slices = Math.Min(Environment.ProcessorCount, newHeight);
        Log.Plain("TextureScale::ThreadedScale: " + slices);
        // Each row writes only its own part of the result, so the rows need no lock, and the call
        // returns only when they are all done.
        Parallel.For(0, newHeight, new ParallelOptions { MaxDegreeOfParallelism = slices }, row);
        return result;

        void Nearest(int y)
        {
            // The position is cut down to a whole pixel: from 4 columns to 2 the step is 2 and
            // columns 0 and 2 are taken; from 2 to 4 it is 0.5, giving 0, 0, 1, 1.
            float stepX = (float)oldWidth / newWidth, stepY = (float)oldHeight / newHeight;
            var from = oldWidth * (int)(stepY * y);
            for (var x = 0; x < newWidth; x++) result[y * newWidth + x] = col[from + (int)(stepX * x)];
        }

        void Mixed(int y)
        {
            // Steps span the gaps between pixels, one fewer than the pixels: from 3 columns to 4
            // the step is 0.5, so x = 3 reads at 1.5, midway between columns 1 and 2.
            float stepX = (float)(oldWidth - 1) / newWidth, stepY = (float)(oldHeight - 1) / newHeight;
            var top = (int)(stepY * y);
            // Stays inside a picture that is one row high, where top is 0 and there is no row 1;
            // right does the same for one column.
            var below = Math.Min(top + 1, oldHeight - 1);
            for (var x = 0; x < newWidth; x++)
            {
                var left = (int)(stepX * x);
                var right = Math.Min(left + 1, oldWidth - 1);
                var part = stepX * x - left;
                result[y * newWidth + x] = ColorLerpUnclamped(
                    ColorLerpUnclamped(col[top * oldWidth + left], col[top * oldWidth + right], part),
                    ColorLerpUnclamped(col[below * oldWidth + left], col[below * oldWidth + right], part),
                    stepY * y - top);
            }
        }
    }

    /// <summary>
    /// Leaves values outside 0 to 1 to Color.Lerp; Mixed passes only the fraction that remains
    /// after cutting down to a whole pixel.
    /// </summary>
    public static Color ColorLerpUnclamped(Color c1, Color c2, float value) => Color.Lerp(c1, c2, value);

    /// <summary>Swaps left and right.</summary>
    public static void MirrorHorizontal(Texture tex) =>
        Change(tex, colors => MirrorHorizontalData(colors, tex.Width, tex.Height));

    /// <summary>Swaps top and bottom.</summary>
    public static void MirrorVertical(Texture tex) =>
        Change(tex, colors => MirrorVerticalData(colors, tex.Width, tex.Height));

    /// <summary>Turns clockwise by so many quarters.</summary>
    public static void RotateCW90(Texture tex, int times) => Turn(tex, times, RotateCW90Data);

    /// <summary>Turns counter-clockwise by so many quarters.</summary>
    public static void RotateCCW90(Texture tex, int times) => Turn(tex, times, RotateCCW90Data);

    public static void MirrorHorizontalData(Color[] col, int width, int height)
    {
        for (var y = 0; y < height; y++) Array.Reverse(col, y * width, width);
    }

    public static void MirrorVerticalData(Color[] col, int width, int height)
    {
        // Half the rows are enough, since each swap settles two; of 5 rows, 0 and 4 then 1 and 3
        // change places, and row 2 stays.
        for (var y = 0; y < height / 2; y++)
            for (var x = 0; x < width; x++)
                (col[y * width + x], col[(height - 1 - y) * width + x]) = (col[(height - 1 - y) * width + x], col[y * width + x]);
    }

    /// <summary>The turned picture; width and height follow.</summary>
    public static Color[] RotateCW90Data(Color[] col, ref int width, ref int height, int times)
    {
        for (; times > 0; times--)
        {
            var turned = new Color[width * height];
            // Old row y becomes column y, and old column x becomes row width - 1 - x. With the
            // bottom row first, a row of a, b turns into b below a.
            for (var y = 0; y < height; y++)
                for (var x = 0; x < width; x++)
                    turned[y + height * (width - 1 - x)] = col[x + y * width];
            col = turned;
            (width, height) = (height, width);
        }
        return col;
    }

    /// <inheritdoc cref="RotateCW90Data"/>
    public static Color[] RotateCCW90Data(Color[] col, ref int width, ref int height, int times) =>
        times < 1 ? col : RotateCW90Data(col, ref width, ref height, times * 3 % 4);

    /// <summary>The largest square in the picture's first corner.</summary>
    public static Color[] CropToSquare(Color[] col, ref int width, ref int height)
    {
        var side = Math.Min(width, height);
        var square = new Color[side * side];
        for (var y = 0; y < side; y++) Array.Copy(col, y * width, square, y * side, side);
        // Set only after the copying, which needs the old width to find each row: 5 by 3 copies 3
        // pixels each from 0, 5 and 10.
        width = height = side;
        return square;
    }

    /// <summary>
    /// Needed because an Action or Func can't take ref parameters.
    /// </summary>
    private delegate Color[] Turning(Color[] col, ref int width, ref int height, int times);

    /// <summary>
    /// Suits only changes made within the given array that keep its size, as a new array would not
    /// reach the texture.
    /// </summary>
    private static void Change(Texture tex, Action<Color[]> change)
    {
        var colors = tex.GetPixels();
        change(colors);
        tex.SetPixels(colors);
    }

    private static void Turn(Texture tex, int times, Turning turn)
    {
        if (times < 1) return;
        // Local copies, because the turn swaps them by reference and the new Pixels needs the
        // swapped size.
        int width = tex.Width, height = tex.Height;
        var colors = turn(tex.GetPixels(), ref width, ref height, times);
        new Pixels(width, height, colors).CopyTo(tex);
    }
}
