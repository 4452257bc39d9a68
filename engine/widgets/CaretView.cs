namespace engine.widgets;

/// <summary>Shows caret and selection of a field, and moves a long text so that the caret is seen.</summary>
internal static class CaretView
{
    private const float CaretWidth = 2;

    public static void Show(TextInput field, TextEditing editing, bool lit)
    {
        if (field is not { Label: { Node.Parent: { } area } label, Caret: { } caret, Selection: { } selection })
            return;
        var selected = field.IsEditing && editing.Start != editing.End;
        if (caret.Node.Active != lit) caret.Node.Active = lit;
        if (selection.Node.Active != selected) selection.Node.Active = selected;
        if (!field.IsEditing)
        {
            if (!field.SeveralLines) label.Rect.AnchoredPosition = default;
            return;
        }
        KeepInSight(label, editing.Caret, area.Rect, field.SeveralLines);
        var line = label.LineOf(editing.Caret);
        PutBar(caret, label, label.CaretX(editing.Caret), CaretWidth, line, line);
        if (selected) PutSelection(selection, label, editing);
    }

    // Over several lines the whole of them is marked.
    private static void PutSelection(Image bar, Label label, TextEditing editing)
    {
        int first = label.LineOf(editing.Start), last = label.LineOf(editing.End);
        var start = label.CaretX(editing.Start);
        if (first == last) PutBar(bar, label, start, label.CaretX(editing.End) - start, first, last);
        else PutBar(bar, label, label.Rect.Min.X, label.Rect.Width, first, last);
    }

    private static void KeepInSight(Label label, int caret, Rect area, bool severalLines)
    {
        var at = label.Rect.AnchoredPosition;
        if (severalLines)
        {
            float top = label.LineTop(label.LineOf(caret)) + at.Y, bottom = top - label.LineHeight;
            if (top > area.Max.Y) at.Y -= top - area.Max.Y;
            else if (bottom < area.Min.Y) at.Y += area.Min.Y - bottom;
            at.Y = MathF.Max(0, at.Y);
        }
        else
        {
            var x = label.CaretX(caret) + at.X;
            if (x > area.Max.X - CaretWidth) at.X -= x - area.Max.X + CaretWidth;
            else if (x < area.Min.X) at.X += area.Min.X - x;
            // A text that became short again comes back.
            if (label.Wish.X <= area.Width) at.X = 0;
        }
        label.Rect.AnchoredPosition = at;
    }

    private static void PutBar(Image bar, Label label, float x, float width, int firstLine, int lastLine)
    {
        var centre = new Vector2(0.5f);
        var height = (lastLine - firstLine + 1) * label.LineHeight;
        var at = label.Rect.AnchoredPosition + new Vector2(x + width / 2, label.LineTop(firstLine) - height / 2);
        bar.Rect.Place(centre, centre, centre, at, new Vector2(width, height));
    }
}
