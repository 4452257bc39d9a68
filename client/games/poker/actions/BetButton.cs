namespace client.games.poker.actions;

/// <summary>A large button of the table. A caption of two lines shows a word and, larger, an amount.</summary>
public sealed class BetButton : Component, IMoves
{
    private readonly string look;
    private readonly float width, height, letters;

    public Button Button = null!;
    public Label Word = null!;

    /// <summary>The amount, or the only line.</summary>
    public Label Line = null!;

    /// <summary>Marks the choice made for the coming turn.</summary>
    public Node Highlight = null!;

    public BetButton(string look = "slate", float width = 158, float height = 70, float letters = 28) =>
        (this.look, this.width, this.height, this.letters) = (look, width, height, letters);

    public string Caption
    {
        set
        {
            var cut = value.IndexOf('\n');
            Word.Node.Active = cut >= 0;
            if (cut >= 0) Word.Text = value[..cut];
            Line.Text = value[(cut + 1)..];
            // Small buttons write a lone word in the letters of all other texts.
            Line.Font = cut < 0 && letters < 24 ? FontName.Text : FontName.Amount;
            Line.Size = cut < 0 && letters < 24 ? 15 : letters;
        }
    }

    /// <summary>Always says the same word, in the player's language.</summary>
    public BetButton Saying(string key)
    {
        Caption = "";
        Line.Key("game", key);
        return this;
    }

    /// <summary>Both lines share the colour that the button gives to its text.</summary>
    public void Move() => Word.Color = Line.Color;

    protected override void Build()
    {
        Node.Add(new Image());
        Node.Add(new RowColumn { Vertical = true, Gap = letters < 24 ? 1 : 2 });
        Button = Node.Add(new Button());
        Compose(
            Word = Text("", 15).Show(false),
            // White leaves the choice of the colour to the button.
            Line = Button.Text = Text("", letters).Font(FontName.Amount).In(Color.White),
            Highlight = new Image("seat-glow") { TakesClicks = false }.Stretch().Apart().Named("Highlight").Show(false));
        if (letters >= 24) Line.Lowered();
        Button.Look = look;
        this.Size(width, height);
    }
}
