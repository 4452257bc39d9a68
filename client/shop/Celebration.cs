using core.models.players;

namespace client.shop;

/// <summary>The plate on which the shops count up what was bought.</summary>
public static class Celebration
{
    public const float Seconds = 2;

    /// <summary>
    /// A plate over the dimmed window, hidden at first, with things side by side. Its button, Enter and Escape close it.
    /// </summary>
    public static Node Panel(Action close, params ReadOnlySpan<Node> parts)
    {
        var go = Kit.MainButton("…", close).Key("generic", "CONTINUE").Named("CloseSuccess").Size(280, 56).At(Edge.Bottom, 0, 36);
        go.Node.Add(new CancelButton());
        go.Node.Add(new EnterButton());
        var plate = Kit.Plate(Row(0, parts).Stretch(40, 36, 40, 112), go).Size(720, 500).At(Edge.Centre, 0, -20);
        // Over the header, whose back button would take Escape otherwise.
        return Canvas(CanvasOrder.Windows + 1, Picture("").In(Look.Dimmer).Stretch(), plate).Show(false);
    }

    /// <summary>A picture in a pool of light, a caption, and the number that counts.</summary>
    public static Node Showpiece(Node picture, Label caption, Label number) => Box(
        Glow().Size(320, 250).At(Edge.Top, 0, -6),
        picture.Size(300, 230).At(Edge.Top),
        caption.At(Edge.Bottom, 0, 78),
        number.At(Edge.Bottom)).Size(320, 352);

    public static Label Number() => Kit.Amount("0", 64).In(Look.BrassLight);

    /// <summary>Counts the balance up, and follows it for as long as it is read: more chips may arrive meanwhile.</summary>
    public static Steps CountBalance(Label number, double from, double to, float seconds)
    {
        ConnectionManager.Instance.BalanceTold = to;
        yield return Wait.For(MoneyIterator.IterMoney(seconds, from, to, number));
        number.Run(Follow(number, from));
    }

    /// <summary>Lamp light on felt, behind what is on offer.</summary>
    public static Image Glow() => new Image("shop/glow") { TakesClicks = false };

    // The house tells the new balance after the purchase: until then the old one isn't news.
    private static Steps Follow(Label number, double told)
    {
        while (true)
        {
            yield return Wait.Until(() => Player.self.balance != told);
            told = Player.self.balance;
            number.Text = told.WholeChips();
        }
    }
}
