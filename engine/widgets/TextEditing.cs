using System.Globalization;
using System.Text;

namespace engine.widgets;

/// <summary>A text with a caret and a selection, and what keys do to them. It knows no screen.</summary>
public sealed class TextEditing
{
    private string text = "";

    /// <summary>Where the next letter goes.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public TextKind Kind { get; set; }
    public bool SeveralLines { get; set; }

    /// <summary>Most letters, of which an emoji takes two; 0 is without end.</summary>
    public int MaxLength { get; set; }

    public string Text
    {
        get => text;
        set
        {
            // A caret behind the last letter stays there, so typing goes on after the new text.
            var isLast = Caret == text.Length;
            text = Shorten(value);
            Caret = Anchor = isLast ? text.Length : Math.Min(Caret, text.Length);
        }
    }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public string Selected => text[Start..End];

    public void SelectAll() => (Anchor, Caret) = (0, text.Length);

    public void MoveTo(int index, bool select)
    {
        Caret = Math.Clamp(index, 0, text.Length);
        // Never between the halves of one letter.
        if (Caret > 0 && Caret < text.Length && char.IsLowSurrogate(text[Caret])) Caret--;
        if (!select) Anchor = Caret;
    }

    /// <summary>To the left, or to the start of the selection.</summary>
    public void Left(bool word, bool select)
    {
        if (!select && !word && Start != End) MoveTo(Start, false);
        else MoveTo(word ? WordStart(Caret) : Before(Caret), select);
    }

    public void Right(bool word, bool select)
    {
        if (!select && !word && Start != End) MoveTo(End, false);
        else MoveTo(word ? WordEnd(Caret) : After(Caret), select);
    }

    /// <summary>To the start of the line.</summary>
    public void Home(bool select) =>
        MoveTo(text.LastIndexOf('\n', Math.Max(0, Caret - 1), Math.Max(0, Caret)) + 1, select);

    /// <summary>To the end of the line.</summary>
    public void ToEnd(bool select) =>
        MoveTo(text.IndexOf('\n', Caret) is >= 0 and var end ? end : text.Length, select);

    /// <summary>Selects the word at an index, as a double click does.</summary>
    public void SelectWord(int index)
    {
        index = Math.Clamp(index, 0, text.Length);
        if (text == "") return;
        var kind = IsWord(Math.Min(index, text.Length - 1));
        int start = Math.Min(index, text.Length - 1), end = start;
        while (start > 0 && IsWord(start - 1) == kind) start--;
        while (end < text.Length && IsWord(end) == kind) end++;
        (Anchor, Caret) = (start, end);
    }

    /// <summary>Puts letters in the place of the selection: those that the field takes and that still fit.</summary>
    public void Insert(string letters)
    {
        var rest = text.Remove(Start, End - Start);
        var at = Start;
        var added = new StringBuilder();
        var around = new HashSet<Rune>(rest.EnumerateRunes());
        foreach (var letter in letters.ReplaceLineEndings("\n").EnumerateRunes())
        {
            if (Accept(letter, around, at + added.Length) is not { } accepted) continue;
            added.Append(accepted.ToString());
            around.Add(accepted);
        }
        var fits = added.ToString();
        if (MaxLength > 0) fits = Cut(fits, MaxLength - rest.Length);
        text = rest.Insert(at, fits);
        Caret = Anchor = at + fits.Length;
    }

    public void Backspace(bool word)
    {
        if (Start == End) Anchor = word ? WordStart(Caret) : Before(Caret);
        Delete();
    }

    public void DeleteForward(bool word)
    {
        if (Start == End) Anchor = word ? WordEnd(Caret) : After(Caret);
        Delete();
    }

    private void Delete()
    {
        var start = Start;
        text = text.Remove(start, End - start);
        Caret = Anchor = start;
    }

    /// <summary>The letter as it is kept, or none when it doesn't belong there.</summary>
    private Rune? Accept(Rune letter, HashSet<Rune> around, int at)
    {
        if (letter.Value == '\n') return SeveralLines ? letter : null;
        if (Rune.IsControl(letter)) return null;
        switch (Kind)
        {
            case TextKind.Email:
                return Rune.IsWhiteSpace(letter) || (letter.Value == '@' && around.Contains(letter))
                    ? null
                    : letter;
            case TextKind.Decimal:
                if (letter.Value == ',') letter = new Rune('.');
                if (letter.Value == '.') return around.Contains(letter) ? null : letter;
                if (letter.Value == '-') return at == 0 && !around.Contains(letter) ? letter : null;
                return letter.Value is >= '0' and <= '9' && !(at == 0 && around.Contains(new Rune('-')))
                    ? letter
                    : null;
            default:
                return letter;
        }
    }

    private string Shorten(string value) => MaxLength > 0 ? Cut(value, MaxLength) : value;

    private static string Cut(string value, int most)
    {
        var end = 0;
        foreach (var letter in value.EnumerateRunes())
        {
            if (end + letter.Utf16SequenceLength > most) break;
            end += letter.Utf16SequenceLength;
        }
        return value[..end];
    }

    // A letter with its accents is one step.
    private int After(int index) =>
        index >= text.Length ? text.Length : index + StringInfo.GetNextTextElementLength(text, index);

    private int Before(int index)
    {
        var last = 0;
        for (var at = 0; at < index; at = After(at)) last = at;
        return last;
    }

    private int WordStart(int index)
    {
        while (index > 0 && !IsWord(index - 1)) index--;
        while (index > 0 && IsWord(index - 1)) index--;
        return index;
    }

    private int WordEnd(int index)
    {
        while (index < text.Length && !IsWord(index)) index++;
        while (index < text.Length && IsWord(index)) index++;
        return index;
    }

    // Nothing of a password may show, not even where its words end.
    private bool IsWord(int index) =>
        Kind == TextKind.Password || char.IsLetterOrDigit(text[index]) || char.IsSurrogate(text[index]) || text[index] == '_';
}
