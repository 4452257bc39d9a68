using client.lobby.rewards;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using client.social;
using client.social.achievements;
using core.models.poker;
using core.state.alerts;
using core.tours;

namespace client.lobby.tournaments;

/// <summary>Tells the player the place reached in a tournament and what it has won, over whichever window is shown.</summary>
public sealed class TourWinPanel : RewardPanel<TourWinPanel>
{
    private const string ChipSprite = "chips/coin", SatelliteSprite = "tiles/tour-ticket", WinSound = "sounds/win3", PlaceSound = "sounds/win1";

    // Several may end while the player is away. The first one is shown, or will be, and stays until the player has put it away.
    private readonly Queue<WinnerItemObj> results = new();
    private WinnerItemObj? shown;
    private Action? showSatellite;
    private Routine? wayToDeliveries;

    public Node WinPanel = null!, Prizes = null!;
    public Image Trophy = null!;
    public Label NameText = null!, PlaceText = null!;
    public WinningItem[] WinningItems = [];
    public Button SatelliteInfoButton = null!;

    /// <summary>All of it, once it has been shown.</summary>
    public Node Panel => Content!;

    public override bool IsExpected => IsShowing || results.Count > 0;

    public void Show(WinnerItemObj winner, Action<string>? onSatelliteInfoClick)
    {
        Open();
        DropPetals();
        shown = winner;
        PutName();
        Announce(winner);
        foreach (var item in WinningItems) item.Show(false);
        SatelliteInfoButton.Show(false);
        Prizes.Show(false);
        if (winner.payout is not { } payout) return;
        if (winner.place != 1) Audio.PlayOnce(Assets.Sound(PlaceSound));
        ShowPrizes(payout, onSatelliteInfoClick);
    }

    /// <summary>The player has finished a tournament, whether or not its table is still open.</summary>
    public void OnFellOut(Message message)
    {
        results.Enqueue(QuorraObj.From<WinnerItemObj>(message.data));
        ShowNext();
    }

    /// <summary>A casino tournament has ended, for this player or another one.</summary>
    public void OnCasinoTourEnded(Message message)
    {
        if (PlayerProfile.CheckCurrentUser(((Record)message.data!).Text("id", ""))) OnFellOut(message);
    }

    /// <summary>After a login the list, which has the names, may come later than the result.</summary>
    public void OnTournamentsListed(Message message)
    {
        if (IsShowing) PutName();
    }

    /// <summary>The player puts the result away. A prize that comes by post leads on to the deliveries.</summary>
    public override void Hide()
    {
        if (!IsShowing) return;
        // The key that closes the panel would close the message, too. A game that calls just then comes first, another prize, and the tournament with the seat.
        if (shown!.payout?.spec_prize != null) wayToDeliveries = this.CallAfter(null, () =>
            wayToDeliveries = this.WaitFor(() => WindowManager.instance is { HoldsNotices: false, Reward: null, CurrentWindow: not PokerTourInfoWindow }, ShowDeliveries));
        Close(isRead: true);
    }

    public override void OnPlayerGone(Message message)
    {
        results.Clear();
        wayToDeliveries?.Stop();
        base.OnPlayerGone(message);
    }

    /// <summary>Nothing below the panel can be pressed, so the window has come by itself, such as a tournament's table: the result follows there.</summary>
    protected override void MakeWay() => Close(isRead: false);

    protected override void OnSingle()
    {
        Heard.Add(typeof(TexasHoldem), TexasHoldemCallbacks.TOUR_FELL_OUT, OnFellOut);
        Heard.Add(NotificationType.CASINO_TOUR_ENDED, OnCasinoTourEnded);
        Heard.Add(typeof(HoldemTourList), HoldemTourListCallbacks.ADD_MUL, OnTournamentsListed);
    }

    protected override Node[] BuildParts()
    {
        WinningItems = [new(), new(), new()];
        return
        [
            WinPanel = Column(20,
                Trophy = Picture(""),
                NameText = Kit.Line("", 20).Wrap(640).Align(Edge.Centre),
                PlaceText = Kit.Title("", 46).Wrap(640).Align(Edge.Centre)).Loose(),
            Prizes = Row(12, [.. WinningItems.Select(item => item.Built().Node)]).Align(Edge.Top).Loose(),
            Row(14,
                SatelliteInfoButton = Button("", () => showSatellite?.Invoke()).Icon("icons/info").Key("game", "BTN_SATELLITE").Size(0, 56),
                ClosingButton("OK")).Loose(),
        ];
    }

    private void PutName()
    {
        NameText.Text = shown!.templ_name != "" ? CasinoTourInfoWindow.TitleOf(shown.templ_name) : HoldemTourList.getName(shown.iname) ?? "";
        NameText.Show(NameText.Text != "");
    }

    private static void ShowDeliveries()
    {
        WindowManager.Instance.ShowWindow(WindowID.DeliveryItems);
        WindowManager.Instance.MessageBox(Localized.Get("shipping", "TOURNAMENT_ITEM"));
    }

    private void ShowNext()
    {
        if (results.Count > 0 && !IsShowing) ShowInTime(() => Show(results.Peek(), PokerTourInfoWindow.Show));
    }

    private void Close(bool isRead)
    {
        base.Hide();
        if (isRead) results.TryDequeue(out _);
        this.CallAfter(null, ShowNext);
    }

    private void Announce(WinnerItemObj winner)
    {
        var isFirst = winner.place == 1;
        var hasWon = isFirst || winner.payout != null;
        var side = hasWon ? 150 : 72;
        Trophy.In(hasWon ? Color.White : Look.Haze).Size(side, side).SpriteName = hasWon ? "goods/trophy" : "icons/trophy";
        if (!isFirst)
        {
            PlaceText.Text = Localized.Get("game", winner.place > 0 ? "TOUR_PLACED" : "TOUR_END", new LParams { ["num"] = winner.place });
            return;
        }
        PlaceText.Text = Localized.Get("game", "YOU_WON_TOURNAMENT");
        Audio.PlayOnce(Assets.Sound(WinSound));
        GoogleAchievements.AddAchievement(GoogleAchievements.Achievement.TOURNAMENT_WIN);
    }

    private void ShowPrizes(PayoutItemObj payout, Action<string>? onSatelliteInfoClick)
    {
        var next = 0;
        if (payout.satellite_iname != "")
        {
            WinningItems[next++].Put(Localized.Get("game", "TOUR_SATELLITE_LINK"), SatelliteSprite);
            SatelliteInfoButton.Show(onSatelliteInfoClick != null);
            showSatellite = () =>
            {
                Hide();
                onSatelliteInfoClick?.Invoke(payout.satellite_iname);
            };
        }
        if (payout.spec_prize is { } special)
            WinningItems[next++].PutDownloaded(special.description?.Text("short") ?? "", special.image_url);
        PutChips("TOUR_WON_CHIPS", payout.chips - payout.for_seat);
        PutChips("TOUR_WON_FOR_SEAT", payout.for_seat);
        Prizes.Show(next > 0);

        void PutChips(string key, double chips)
        {
            if (chips > 0) WinningItems[next++].Put(Localized.Get("game", key, new LParams { ["money"] = chips.MoneyFormat() }), ChipSprite);
        }
    }
}
