using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.games.buyin;

/// <summary>
/// Chips for the open games: which one wants some, for which they are being chosen, and where some are on their way, until the player has
/// been sat in with them. One question at a time, after what must be seen first. It ends with its game, its chair, its clock, its player or
/// its answer.
/// </summary>
public sealed class BuyIns : Component
{
    // The request itself ends its waiting.
    private const double Unanswered = double.MaxValue;

    // To be sat in twice does no harm.
    private const double SitInSeconds = 2;

    private static BuyIns? instance;

    // Until when the player must have been sat in, or be off the chair.
    private readonly Dictionary<GameCore, double> underWay = [];
    private readonly AnswerWait sign = new();

    // The game that the question is about, and the chips that lay there. Whoever goes elsewhere from it finds it on the way back.
    private (GameCore Game, double Chips)? asked;

    // Chips that were chosen and didn't get through.
    private (GameCore Game, double Amount)? undone;

    /// <summary>The player has to bring chips there, or to decline.</summary>
    public static bool IsWantedBy(GameCore game) => Wants(game) && !IsBusyWith(game);

    /// <summary>The player is choosing chips for it.</summary>
    public static bool IsAskedFor(GameCore game) => instance?.asked?.Game == game && WindowManager.Instance.CurrentWindow is BuyInWindow;

    /// <summary>It goes on once the player has brought chips: the question comes, stands there, or has been answered.</summary>
    public static bool IsAwaitedAt(GameCore game) => Wants(game) || IsBusyWith(game);

    /// <summary>The amount to begin with: what was chosen stays when it didn't get through.</summary>
    public static double Propose(GameCore? game, double suggested) => instance?.undone is var (about, amount) && about == game ? amount : suggested;

    /// <summary>The server has brought chips there by itself. An answer that got lost may have asked for the seat to be taken.</summary>
    public static void Follow(GameCore game) => instance?.underWay.TryAdd(game, Clock.Now + SitInSeconds);

    /// <summary>The player has come back to the question, and is asked anew: there may be more chips by now.</summary>
    public static void Reopen()
    {
        if (instance != null) instance.asked = null;
    }

    /// <summary>Something has come that may be about chips: whoever is to be asked needn't wait for the next frame.</summary>
    public static void Look() => instance?.OnFrame();

    protected override void OnCreated() => instance = this;

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void OnFrame()
    {
        foreach (var (game, latest) in underWay)
        {
            var isLate = game.is_known && Clock.Now > latest;
            var isOver = !GameManager.open_games.Contains(game) || game is { is_known: true, self_sitting_here: false }
                || isLate && game.quit_requested;
            if (isOver) underWay.Remove(game);
            else if (latest < Unanswered && MayPlay(game))
            {
                underWay.Remove(game);
                TermsOf(game).Arrived(game);
            }
            // The request to sit in has got lost, perhaps with a connection.
            else if (isLate) Await(game, MethodName.SitIn);
        }
        if (asked is var (left, _) && !WindowManager.Instance.IsOpen(WindowID.BuyIn))
        {
            asked = null;
            // A game that was never open has no other place for the question.
            if (!MultiTable.Instance.IsValidGame(left.iname!)) Decline(left);
        }
        var isWaiting = false;
        for (var i = GameManager.open_games.Count - 1; i >= 0; i--)
        {
            var game = GameManager.open_games[i];
            isWaiting |= underWay.ContainsKey(game) && MultiTable.Instance.IsInFront(game);
            if (IsWantedBy(game)) Consider(game, MultiTable.Instance.IsInFront(game));
        }
        sign.Show(isWaiting);
        // The chair may have gone meanwhile, or chips that were brought before a connection broke have come after all.
        if (asked is ({ is_known: true } about, var before) && (!about.self_sitting_here || about.self_chips > before))
            WindowManager.Instance.CloseWindow(WindowID.BuyIn);
    }

    // The player is choosing, or the choice is on its way: until then the game only seems to want chips.
    private static bool IsBusyWith(GameCore game) => IsAskedFor(game) || instance?.underWay.ContainsKey(game) == true;

    // A poker table tells its range to whoever takes a chair there, but not again, and not to whom it seats with chips.
    private static bool Wants(GameCore game) =>
        game is { is_known: true, self_sitting_here: true, wants_chips: true, quit_requested: false }
        && (game.buyin_received || game is TexasHoldem { controlpanel.in_rebuy_state: true });

    // Roulette may let a newcomer in with the next round only, and until then there is the table to look at.
    private static bool MayPlay(GameCore game) =>
        !game.wants_chips && (game is Roulette || game.self_playerstate is not (PlayerState.NONE or PlayerState.SAT_OUT));

    private static IChipTerms TermsOf(GameCore game) => MultiTable.Instance.KindOf(game)!.Chips;

    private void Consider(GameCore game, bool isInFront)
    {
        if (!isInFront && (MultiTable.Instance.IsValidGame(game.iname!) || asked?.Game == game)) return;
        // Whoever has turned to another game while this one was opened chooses the chips for that one.
        if (WindowManager.Instance.CurrentWindow is BuyInWindow) Decline(game);
        // The round that took the last chips must be seen.
        else if (!WindowManager.Instance.HoldsNotices || isInFront && game.self_playerstate != PlayerState.PLAYING) Ask(game);
    }

    private void Ask(GameCore game)
    {
        // An older one on the way back would take the player there.
        WindowManager.Instance.CloseWindow(WindowID.BuyIn);
        asked = (game, game.self_chips);
        if (!TermsOf(game).Ask(game, amount => Bring(game, amount), () => Decline(game))) Decline(game);
        undone = null;
    }

    private void Bring(GameCore game, double amount)
    {
        asked = null;
        var request = TermsOf(game).Request(game);
        Await(game, request, amount);
        TermsOf(game).Sent(game, request);
    }

    private void Decline(GameCore game)
    {
        var hasChips = asked is var (about, before) && about == game && game.self_chips > before;
        // The player has only gone elsewhere.
        if (asked?.Game == game && WindowManager.Instance.IsOpen(WindowID.BuyIn)) return;
        if (asked?.Game == game) asked = null;
        if (!hasChips && TermsOf(game).Decline(game) is { } request) Await(game, request);
    }

    private void Await(GameCore game, MethodName request, params object?[] parameters)
    {
        var brings = request is MethodName.BuyIn or MethodName.ReBuy;
        underWay[game] = Unanswered;
        sign.Begin();
        game.Ask(request, parameters, words: request == MethodName.SitIn ? Requests.Silence : null,
            onRefusal: refusal =>
            {
                underWay.Remove(game);
                if (brings && refusal.Outcome == Outcome.Undone) undone = (game, (double)parameters[0]!);
            },
            onAnswer: answer =>
            {
                if (request == MethodName.LeaveChair) underWay.Remove(game);
                else underWay[game] = Clock.Now + Requests.Timeout;
                // The acknowledge itself asks for the seat to be taken, so a lost one hasn't.
                if (brings && answer.data == null) game.Send(MethodName.SitIn);
            });
    }
}
