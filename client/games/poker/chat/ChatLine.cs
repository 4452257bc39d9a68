namespace client.games.poker.chat;

/// <summary>
/// One line of a chat: what others say stands at the left, the player's own words
/// at the right in a paper bubble.
/// </summary>
public sealed class ChatLine : Component
{
    private const float Widest = 520;

    public Label Text = null!;

    /// <summary>Shows somebody else's line, with its colours.</summary>
    public void Hear(string markup)
    {
        Text.Markup = true;
        Put(markup);
    }

    /// <summary>Shows somebody else's words just as they were typed, in a dark bubble.</summary>
    public void HearPlain(string words)
    {
        var bubble = Text.Node.Parent!.Get<Image>()!.In(Look.Night700);
        bubble.SpriteName = null;
        bubble.Corners = 12;
        Put(words);
    }

    /// <summary>Shows the player's own words.</summary>
    public void Say(string words)
    {
        this.Align(Edge.Right);
        Text.Node.Parent!.Get<Image>()!.Color = Color.White;
        Text.In(Look.OnPaper).Bold();
        Put(words);
    }

    protected override void Build()
    {
        Node.Add(new RowColumn());
        var bubble = new Image("speech") { Color = Color.Clear, TakesClicks = false };
        bubble.Node.Add(new RowColumn { Padding = new Padding(14, 7, 14, 9) });
        bubble.Compose(Text = Kit.Line());
        Compose(bubble);
        this.Align(Edge.Left);
    }

    private void Put(string text)
    {
        Text.Text = text;
        Text.Wrap(MathF.Min(Widest, MathF.Ceiling(Text.Wish.X) + 1));
    }
}
