using System.Text;

namespace engine.widgets;

/// <summary>A field to type in.</summary>
public sealed class TextInput : Widget, IDrag
{
    private const double Blink = 0.53;

    /// <summary>Shows the text; change its font or alignment here.</summary>
    public Label? Label;

    /// <summary>Seen while there is no text.</summary>
    public Label? Placeholder;

    public Image? Caret;
    public Image? Selection;

    private string text = "";
    private TextKind kind;
    private bool severalLines;

    private readonly TextEditing editing = new();
    private string before = "";
    private double blinkStart;
    private bool bad, clicked;

    /// <summary>The text is another one, by typing or by code.</summary>
    public Signal<string> Changed { get; } = new();

    /// <summary>The player is through with it: Enter, Escape, or a click elsewhere.</summary>
    public Signal<string> Ended { get; } = new();

    /// <summary>While it tells that it has ended: Enter was pressed in it, and not only somewhere else at the same moment.</summary>
    public bool IsEntered { get; private set; }

    public bool IsEditing { get; private set; }

    public string Text
    {
        get => text;
        set => Set(value ?? "", true);
    }

    public TextKind Kind
    {
        get => kind;
        set
        {
            kind = value;
            ShowText();
        }
    }

    /// <summary>Most letters; 0 is without end.</summary>
    public int MaxLength { get; set; }

    /// <summary>Enter begins a new line, and long lines break.</summary>
    public bool SeveralLines
    {
        get => severalLines;
        set
        {
            severalLines = value;
            if (Label == null) return;
            Label.Wrap = value;
            Label.Align = value ? Edge.TopLeft : Edge.Left;
            Label.Node.Parent?.Stretch(14, value ? 12 : 4, 14, value ? 12 : 4);
        }
    }

    /// <summary>For an amount: the first click and a double click select all of it, so that what is typed takes its place.</summary>
    public bool SelectsAll { get; set; }

    /// <summary>Shows that something is wrong with the text.</summary>
    public bool HasError
    {
        get => bad;
        set
        {
            bad = value;
            ShowAgain();
        }
    }

    protected override bool ShowsRing => false;

    public void SetSilently(string to) => Set(to ?? "", false);

    /// <summary>Begins to edit, with everything selected.</summary>
    public void Edit()
    {
        Focus.Set(this);
        editing.SelectAll();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        if (!IsUsable) return;
        IsEditing = true;
        clicked = false;
        before = text;
        TakeOver();
        if (Focus.ByKeys) editing.SelectAll();
        ShowAgain();
        Touched();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        End();
    }

    public override void OnPointerPress(PointerEvent e)
    {
        base.OnPointerPress(e);
        // It may have got the focus while it couldn't be used.
        if (HasFocus && !IsEditing) OnSelect();
        if (e.Button != 0 || !IsEditing || Label == null) return;
        var index = IndexAt(e);
        if (e.Clicks > 2 || (SelectsAll && (e.Clicks == 2 || !clicked))) editing.SelectAll();
        else if (e.Clicks == 2) editing.SelectWord(index);
        else editing.MoveTo(index, Keys.Shift);
        clicked = true;
        Touched();
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.Button != 0 || !IsEditing || Label == null) return;
        editing.MoveTo(IndexAt(e), true);
        Touched();
    }

    public override void OnLetter(Rune letter)
    {
        if (!IsEditing || Keys.Command) return;
        editing.Insert(letter.ToString());
        Edited();
    }

    public override void OnKey(Key key)
    {
        if (!IsEditing) return;
        bool select = Keys.Shift, word = Keys.Command;
        switch (key)
        {
            case Key.Left: editing.Left(word, select); break;
            case Key.Right: editing.Right(word, select); break;
            case Key.Up when severalLines: MoveLine(-1, select); break;
            case Key.Down when severalLines: MoveLine(1, select); break;
            case Key.Home or Key.Up: Jump(false, word, select); break;
            case Key.End or Key.Down: Jump(true, word, select); break;
            case Key.Backspace: editing.Backspace(word); break;
            case Key.Delete: editing.DeleteForward(word); break;
            case Key.Enter or Key.PadEnter when severalLines: editing.Insert("\n"); break;
            case Key.Enter or Key.PadEnter: Enter(); return;
            case Key.Escape: Cancel(); return;
            case Key.A when word: editing.SelectAll(); break;
            case Key.C when word: Copy(); break;
            case Key.X when word: Copy(); if (kind != TextKind.Password) editing.Insert(""); break;
            case Key.V when word: editing.Insert(Clipboard.Text); break;
        }
        Edited();
    }

    public override void Move()
    {
        base.Move();
        if (Placeholder != null && Placeholder.Node.Active != (text == ""))
            Placeholder.Node.Active = text == "";
        if (IsEditing && !IsUsable) Focus.Set(null);
        ShowCaret();
    }

    protected override void Show(WidgetState state)
    {
        if (Node.Get<Image>() is { } ground)
            ground.SpriteName = state == WidgetState.Disabled ? "field-disabled" : bad ? "field-error"
                : IsEditing ? "field-focus" : state == WidgetState.Hover ? "field-hover" : "field-rest";
        if (Label != null) Label.Color = state == WidgetState.Disabled ? Palette.Current.DisabledText : Palette.Current.Text;
    }

    protected override void OnCreated()
    {
        SeveralLines = severalLines;
        ShowText();
    }

    // Hiding the field ends the editing without a word.
    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsEditing = false;
    }

    private void End()
    {
        if (!IsEditing) return;
        IsEditing = false;
        ShowAgain();
        Ended.Invoke(text);
    }

    private void Enter()
    {
        IsEntered = true;
        Focus.Finish();
        IsEntered = false;
    }

    private void Cancel()
    {
        // Several lines are too much to lose by one key.
        if (!severalLines) Text = before;
        Focus.Set(null);
    }

    private void Copy()
    {
        if (kind != TextKind.Password && editing.Selected != "") Clipboard.Text = editing.Selected;
    }

    private void Jump(bool toEnd, bool whole, bool select)
    {
        if (whole || !severalLines) editing.MoveTo(toEnd ? text.Length : 0, select);
        else if (toEnd) editing.ToEnd(select);
        else editing.Home(select);
    }

    private void MoveLine(int by, bool select)
    {
        if (Label == null) return;
        var line = Label.LineOf(editing.Caret) + by;
        var to = line < 0 ? 0 : line >= Label.LineCount ? text.Length
            : Label.IndexAt(new Vector2(Label.CaretX(editing.Caret), Label.LineTop(line) - Label.LineHeight / 2));
        editing.MoveTo(to, select);
    }

    private int IndexAt(PointerEvent e) => Label!.IndexAt(e.On(Label));

    private void TakeOver()
    {
        (editing.Kind, editing.SeveralLines, editing.MaxLength) = (kind, severalLines, MaxLength);
        if (editing.Text != text) editing.Text = text;
    }

    private void Edited()
    {
        Touched();
        Set(editing.Text, true);
    }

    // The caret stays lit while something happens.
    private void Touched() => blinkStart = Clock.RealNow;

    private void Set(string to, bool tell)
    {
        if (to == text) return;
        text = to;
        TakeOver();
        text = editing.Text;
        ShowText();
        if (tell) Changed.Invoke(text);
    }

    private void ShowText()
    {
        if (Label != null) Label.Text = kind == TextKind.Password ? new string('•', text.Length) : text;
    }

    private void ShowCaret() =>
        CaretView.Show(this, editing, IsEditing && (Clock.RealNow - blinkStart) % (2 * Blink) < Blink);
}
