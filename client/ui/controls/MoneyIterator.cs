using System.Globalization;

namespace client.ui.controls;

/// <summary>
/// Lets an amount count from the old value to the new one, slowly at both ends. Run
/// the steps on a component of your own.
/// </summary>
public static class MoneyIterator
{
    public static Steps IterMoney(float duration, double start, double end, Label textRef,
        bool reduce = false, bool fixed_decimals = false, bool whole_numbers = true) =>
        IterMoneyFormat(duration, start, end, textRef, "{0}", reduce, fixed_decimals, whole_numbers);

    /// <summary>The same within another text, at its "{0}".</summary>
    public static Steps IterMoneyFormat(float duration, double start, double end, Label textRef,
        string formatString, bool reduce, bool fixed_decimals, bool whole_numbers)
    {
        var startTime = Clock.Now;
        for (var elapsed = 0f; elapsed < duration && textRef.Exists(); elapsed = (float)(Clock.Now - startTime))
        {
            Write(start + (end - start) * QuintEaseInOut(elapsed / duration));
            yield return Wait.Frame;
        }
        if (textRef.Exists()) Write(end);

        void Write(double value) =>
            textRef.Text = string.Format(CultureInfo.InvariantCulture, formatString, value.MoneyFormat(reduce, fixed_decimals, whole_numbers));
    }

    /// <summary>The same; the text has the width of the final amount from the start.</summary>
    [Given]
    public static Steps IterMoneyFixedWidthLayout(float duration, double start, double end, Label textRef,
        bool reduce, bool fixed_decimals, bool whole_numbers)
    {
        FixWidth(end, textRef, reduce, fixed_decimals, whole_numbers);
        return IterMoney(duration, start, end, textRef, reduce, fixed_decimals, whole_numbers);
    }

    /// <summary>Writes the final amount at once.</summary>
    [Given]
    public static void IterMoneyImmediate(float duration, double start, double end, Label textRef,
        bool reduce, bool fixed_decimals, bool whole_numbers)
    {
        FixWidth(end, textRef, reduce, fixed_decimals, whole_numbers);
        textRef.Text = end.MoneyFormat(reduce, fixed_decimals, whole_numbers);
    }

    /// <summary>How wide a text is drawn, rounded up.</summary>
    public static int GetStringWidth(string message, Font font, float fontSize) =>
        (int)MathF.Ceiling(font.Measure(message, fontSize));

    public static float QuintEaseInOut(float t)
    {
        var u = 2 * t;
        return u < 1 ? 0.5f * MathF.Pow(u, 5) : 0.5f * (MathF.Pow(u - 2, 5) + 2);
    }

    private static void FixWidth(double end, Label textRef, bool reduce, bool fixed_decimals,
        bool whole_numbers)
    {
        if (textRef.Node.Get<LayoutElement>() is not { } element) return;
        element.Width = GetStringWidth(end.MoneyFormat(reduce, fixed_decimals, whole_numbers), textRef.Letters, textRef.Size);
    }
}
