using core.models.players;
using core.models.poker;

namespace client.games.poker.tile;

/// <summary>Draws one poker table as a tile: its board, the own cards, and what the table asks of the player.</summary>
public sealed class PokerMultitableHelper : Component
{
    private const string CheckSprite = "badges/check", CallSprite = "badges/raise";

    private Routine? timer;
    private string? awaited;

    public Image[] MyCards2 = [], MyCards4 = [], TableCards = [];

    /// <summary>The time left, as a line along the lower edge.</summary>
    public Image Timer = null!;

    /// <summary>Both are seen while the table waits for the player.</summary>
    public Node Highlight = null!, Action = null!;
    public Image ActionImage = null!;
    public Label ActionCaption = null!, ActionText = null!, Title = null!;

    /// <summary>Marks the table that was on the screen last.</summary>
    public Node WasActiveObject = null!;
    public Node TourIcon = null!, TournamentEnd = null!;

    public void StartTimer(Player player)
    {
        if (player.timer_state is not (PlayerTimerType.NORMAL or PlayerTimerType.BLIND or PlayerTimerType.POOL)) return;
        StopTimer();
        var isBlind = player.timer_state == PlayerTimerType.BLIND;
        // A blind that is posted at once isn't asked for: the tile would flash up.
        if (isBlind && Player.self.auto_post_blind && player.state == PlayerState.PLAYING) return;
        SetActive(true);
        if (isBlind) Action.Active = false;
        timer = Run(Count(player));
    }

    public void StopTimer()
    {
        Stop(timer);
        timer = null;
        Timer.Node.Parent!.Active = false;
        SetActive(false);
    }

    /// <summary>Says what staying in the hand takes.</summary>
    public void ShowAction(double call)
    {
        // The first line names the action, the second one its price.
        var lines = call > 0
            ? Localized.Get("game", "CALL_MONEY", new LParams { ["money"] = call.MoneyFormat() }).Split('\n', 2)
            : ["", Localized.Get("game", "CHECK")];
        ActionCaption.Show(lines[0] != "").Text = lines[0];
        ActionText.Text = lines[^1];
        ActionImage.Show().SpriteName = call > 0 ? CallSprite : CheckSprite;
    }

    /// <summary>Names the button that the player finds at the table, and without which the table goes on alone; null for none.</summary>
    public void ShowAwaited(string? button)
    {
        if (awaited == button) return;
        awaited = button;
        SetActive(timer != null);
        if (button == null) return;
        ActionImage.Show(false);
        ActionCaption.Show(false);
        ActionText.Text = Localized.Get("game", button);
    }

    /// <summary>There is nothing to do: the action goes with the time to decide.</summary>
    [Given] public void HideAction() { }

    public void UpdateCards(TexasHoldem game)
    {
        TourIcon.Active = game.is_tournament;
        var over = TournamentEnd.Active = game is { is_tournament: true, tour_state: TournamentState.END };
        SetActive(false);
        for (var i = 0; i < TableCards.Length; i++)
        {
            if (over) TableCards[i].Show(false);
            else if (i < game.cards.Count) Put(TableCards[i], game.cards[i]);
            else ((PlayingCard)TableCards[i]).Card = PlayingCard.Hidden;
        }
        for (var i = TableCards.Length; !over && i < game.cards.Count; i++) Log.Warning("Multitable: invalid table card at #" + i);
        ShowOwn(over || !game.self_sitting_here || game.self_folded ? [] : game.self_cards ?? []);
    }

    protected override void Build()
    {
        this.Stretch();
        Node.Add(new Button());
        Compose(
            Highlight = new TileGlow().Show(false),
            Picture("tiles/felt").Named("Felt").Stretch(),
            Row(10, Title = Kit.Title("", 27), WasActiveObject = Kit.Note().Key("game", "MULTITABLE_LAST"),
                TourIcon = Picture("icons/trophy").In(Look.Brass).Size(22, 22)).Align(Edge.Left).Named("Head"),
            CloseButton().Named("CloseButton").At(Edge.TopRight, 8, 8),
            Cards(5, 72, 9, out TableCards).At(Edge.Top, 0, 72),
            Cards(2, 78, 8, out MyCards2).At(Edge.Top, -88, 198),
            Cards(4, 78, -34, out MyCards4).At(Edge.Top, -94, 198),
            Action = Row(12, ActionImage = Picture(CheckSprite).Size(44, 44),
                Column(0, ActionCaption = Kit.Note(), ActionText = Kit.Amount("", 34).In(Look.Ivory)).Align(Edge.Left)).Align(Edge.Left).Size(260, 60)
                    .At(Edge.Top, 154, 222),
            TournamentEnd = Kit.Title("", 27).Key("game", "TOUR_END").At(Edge.Centre),
            Picture("", Timer = Picture("").In(Look.Brass).Stretch()).In(Look.Night950).Named("Time").Show(false));
        Node.Find("Head")!.Stretch(18, 0, 56, 0).Rect.SetInset(Edge.Top, 0, 56);
        Node.Find("Time")!.Stretch(8, 0, 8, 0).Rect.SetInset(Edge.Bottom, 0, 8);
        Action.Active = TournamentEnd.Active = false;
    }

    protected override void OnCreated() => Node.Find("Felt")!.Get<Image>()!.Corners = 14;

    private static Image CloseButton()
    {
        var button = Picture("", Picture("icons/close").In(Look.Ivory).Size(22, 22).At(Edge.Centre)).In(Look.Night950.WithAlpha(0.63f)).Size(40, 40);
        button.Corners = 8;
        button.Node.Add(new Button());
        return button;
    }

    private static Node Cards(int count, float width, float gap, out Image[] cards)
    {
        cards = new Image[count];
        for (var i = 0; i < count; i++) (cards[i] = Kit.Card(width: width)).TakesClicks = false;
        return Row(gap, [.. cards.Select(card => card.Node)]).Loose();
    }

    private static void Put(Image image, int card)
    {
        image.Show();
        ((PlayingCard)image).Card = card;
    }

    private void ShowOwn(IReadOnlyList<int> cards)
    {
        if (cards.Count > 0) Log.Plain("Cards length: " + cards.Count);
        var shown = cards.Count == MyCards2.Length ? MyCards2 : MyCards4;
        foreach (var group in (Image[][])[MyCards2, MyCards4])
        {
            group[0].Node.Parent!.Active = group == shown;
            for (var i = 0; i < group.Length; i++)
            {
                if (group == shown && i < cards.Count) Put(group[i], cards[i]);
                else group[i].Show(false);
            }
        }
    }

    private void SetActive(bool on) => Highlight.Active = Action.Active = on || awaited != null;

    // A turn has the time bank, too: of several tables the shortest bar is the most urgent one.
    private static double PartLeft(Player player, PlayerTimer running) => player.timer_state switch
    {
        PlayerTimerType.NORMAL => (running.left + player.get_timer_left(PlayerTimerType.POOL)) / TurnTime(player),
        PlayerTimerType.POOL => running.left / TurnTime(player),
        _ => running.left / running.total,
    };

    private static int TurnTime(Player player) => player.get_timer_total(PlayerTimerType.NORMAL) + player.get_timer_total(PlayerTimerType.POOL);

    private Steps Count(Player player)
    {
        Timer.Node.Parent!.Active = true;
        foreach (var running in player.TimeLeft())
        {
            Timer.Fill = (float)PartLeft(player, running);
            yield return Wait.Frame;
        }
        Timer.Node.Parent!.Active = false;
        timer = null;
    }
}
