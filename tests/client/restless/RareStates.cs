using client.games.buyin;
using client.games.poker;
using client.games.poker.actions;
using client.lobby.chooser;
using client.lobby.tournaments.casino;
using client.lobby.tournaments.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>Where chance alone seldom leads: to the last chips, past the end of what a list shows, and away from what was paid for.</summary>
internal sealed class RareStates(Watchdog dog, Hands hands, Errands errands, FaultInjection faults, Random random)
{
    // In seconds: how long somebody plays for the last chips, and looks at a list.
    private const double LongestGame = 400, LongestLook = 300;

    // At the last chips the player wants to stay, and so doesn't fold.
    private static readonly string[] bold = ["AllInButton", "RaiseButton", "CheckCallButton", "PostBlindButton", "RebuyButton", "ImBackButton"];

    /// <summary>Stakes all that lies at a table, with too few chips in the balance for new ones.</summary>
    public void RunShort()
    {
        errands.SitAtPoker();
        faults.Rest();
        if (Current != WindowID.PokerGame || PokerGameWindow.game is not { self_chips: > 0 } table) return;
        faults.SetBalance(random.Next((int)table.eff_buyin_min));
        PlayBoldly();
    }

    /// <summary>Plays a sit-and-go, in which every stack is short sooner or later.</summary>
    public void PlayTournament()
    {
        if (!Enter("tpoker_holdem_tour_sitngo")) return;
        for (var until = dog.Now + 30; dog.Now < until && Current != WindowID.PokerGame;) dog.Pass(1);
        PlayBoldly();
    }

    /// <summary>Logs out with a place in a tournament that hasn't begun.</summary>
    public void LeaveAPlace()
    {
        if (Enter("tpoker_holdem_tour_sched")) errands.LogOut();
    }

    /// <summary>Looks at the machines' tournaments while one of them ends, and then enters what is offered.</summary>
    public void OutstayARun()
    {
        if (!errands.GoToLobby(10)) return;
        GameEntry.Enter(random.Pick(["slot*", "roulette*"]));
        dog.Pass(2);
        if (Seen<CasinoTourListItem>().FirstOrDefault(row => CanUse(row.RegisterButton)) is not { } row) return;
        if (random.Next(2) == 0) hands.Click(row.DetailsButton);
        faults.Rest();
        dog.Note("look on");
        for (var until = dog.Now + LongestLook; dog.Now < until && Current is WindowID.CasinoTour or WindowID.CasinoTourInfo;) dog.Pass(5);
        var ways = Controls().FindAll(control => control.Name == "RegisterButton");
        if (ways.Count > 0) hands.Click(random.Pick(ways));
    }

    // Any that can be entered, with its password or not.
    private bool Enter(string kind)
    {
        if (!errands.GoToLobby(10)) return false;
        faults.Rest();
        GameEntry.Enter(kind);
        dog.Pass(2);
        if (Seen<PokerTourListItem>().Where(row => CanUse(row.Button)).ToList() is not { Count: > 0 } rows) return false;
        hands.Click(random.Pick(rows).Button);
        dog.Pass(0.5);
        if (Seen<RegistrationButtons>().FirstOrDefault()?.RegisterButton is not { } way || !CanUse(way)) return false;
        hands.Click(way);
        dog.Pass(2);
        return !Manager.HasPopup;
    }

    private void PlayBoldly()
    {
        for (var until = dog.Now + LongestGame; dog.Now < until && Current is WindowID.PokerGame or WindowID.BuyIn; dog.Pass(random.Pick([0.3, 1, 2])))
        {
            // Whoever reads that it will go a little later tries again.
            if (Manager.CurrentWindow is BuyInWindow question && CanUse(question.SendButton)) hands.Click(question.SendButton);
            else if (Manager.HasPopup) hands.UseAny(Controls());
            else if (Controls().FindAll(control => bold.Contains(control.Name)) is { Count: > 0 } offered) hands.Click(random.Pick(offered));
        }
    }
}
