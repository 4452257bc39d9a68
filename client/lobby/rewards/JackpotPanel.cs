using client.social;
using core.state.alerts;

namespace client.lobby.rewards;

/// <summary>Tells the player of a jackpot won. A game holds it back while the round that won it is still being shown.</summary>
public sealed class JackpotPanel : RewardPanel<JackpotPanel>
{
    private const float AmountSize = 64;

    private double amount;

    public Label TitleLabel = null!, AmountLabel = null!;

    /// <summary>A win waits to be shown.</summary>
    [Given] public bool IsJackpot => Held != null;

    public void Show()
    {
        Open();
        DropPetals();
        Audio.PlayOnce("sounds/jackpot");
        var money = amount.WholeChips();
        AmountLabel.Text = Localized.Get("game", "JACKPOT_CHIPS_AWARDED", new LParams { ["money"] = money }).Composed(money);
        AmountLabel.FitInto(Width - 96, AmountSize);
        Held = null;
    }

    public void OnJackpotHit(Message message)
    {
        var hit = QuorraObj.From<JackpotHit>(message.data);
        var own = PlayerProfile.CheckCurrentUser(hit.id);
        Log.Plain($"JACKPOT! {(own ? "current user" : hit.id)}, {Values.Text(hit.won)}");
        if (!own) return;
        amount = hit.won;
        ShowOrHold(Show);
    }

    protected override void OnSingle() => Heard.Add(NotificationType.JACKPOT_HIT, OnJackpotHit);

    protected override Node[] BuildParts() =>
    [
        TitleLabel = Kit.Title("", 46).Key("game", "JACKPOT_TITLE"),
        Box(
            Picture("glow").In(Look.Brass.WithAlpha(0.4f)).Size(620, 260),
            Pile(500, 4, -176), Pile(500, 6, 176), Pile(1000, 8, -90), Pile(1000, 7, 90), Pile(1000, 10, 0)).Size(560, 190),
        AmountLabel = Kit.Amount("", AmountSize),
        Kit.Flourish(360),
        ClosingButton("CONTINUE"),
    ];

    private static Node Pile(int chip, int count, float x)
    {
        var pile = new ChipPile();
        pile.Put([.. Enumerable.Repeat(chip, count)]);
        return pile.Size(80, 80).At(Edge.Bottom, x);
    }
}
