using System.Runtime.CompilerServices;
using client.games.poker;
using client.lobby.chooser;
using client.lobby.tournaments.poker;
using core.models.poker;
using core.state;
using house.games.poker;
using house.games.tournaments;
using tests.client.games.poker;

namespace tests.client.lobby.tournaments;

/// <summary>A player who goes through the lobby to the poker tournaments, and plays them with the pointer.</summary>
internal sealed class Entrant : IDisposable
{
    public const string SitAndGo = "tpoker_holdem_tour_sitngo", Scheduled = "tpoker_holdem_tour_sched";

    private const float Frame = 0.25f;

    private readonly string name;

    public Entrant(string name = "player", string password = "Player1", int? seed = null)
    {
        this.name = name;
        Client = new HeadlessGame(bots: 20, seed: seed);
        Client.Start();
        Client.LogIn(name, password);
        Until(() => Current?.ID == WindowID.GameChooser);
    }

    public HeadlessGame Client { get; }

    public static Window? Current => WindowManager.Instance.CurrentWindow;

    public static PokerTourLobbyWindow Lobby =>
        (PokerTourLobbyWindow)WindowManager.Instance.GetWindow(WindowID.PokerTourLobby)!;

    public static PokerTourInfoWindow Details =>
        (PokerTourInfoWindow)WindowManager.Instance.GetWindow(WindowID.PokerTourInfo)!;

    public static TexasHoldem Table => PokerGameWindow.game;

    public static bool IsAtTable =>
        Current is PokerGameWindow && Table.game_state_received && GameManager.open_games.Contains(Table);

    public static bool IsAsked => IsAtTable && Table.controlpanel.state == ControlPanelState.ST_ACTION;

    public Tournament Next(TournamentPlan plan) =>
        Client.House.Ask(casino => casino.Tournaments.NextOf(plan) ?? casino.Tournaments.Announce(plan));

    public void OpenLobby(string kind)
    {
        GameEntry.Enter(kind);
        Until(() => Lobby.Tours.Count > 0);
        Wait(0.25);
    }

    /// <summary>Clicks a tournament's row.</summary>
    public void Select(string iname)
    {
        var row = Lobby.Tours.ToList().FindIndex(tour => tour.iname == iname);
        Lobby.Scroller.ShowRow(row);
        Wait(1);
        Client.Eyes.Click(Lobby.Scroller.Visible[row - Lobby.Scroller.FirstVisible]);
    }

    /// <summary>Opens the lobby, selects the next run of a plan and clicks the button to register.</summary>
    public Tournament Register(TournamentPlan plan)
    {
        var tournament = Next(plan);
        OpenLobby(plan.IsScheduled ? Scheduled : SitAndGo);
        Select(tournament.Name);
        Client.Eyes.Click(Lobby.Registration.RegisterButton);
        Wait(0.25);
        return tournament;
    }

    /// <summary>The same, up to the warm-up at its table.</summary>
    public Tournament Start(TournamentPlan plan)
    {
        var tournament = Register(plan);
        Do("tour start");
        Until(() => IsAtTable);
        return tournament;
    }

    /// <summary>Takes the registration back, and says that this is meant.</summary>
    public void Unregister() =>
        Client.Eyes.Click(Lobby.Registration.UnregisterButton).Click(WindowManager.Instance.Popups.YesNoPromptPanel.YesNoPromptButton1);

    /// <summary>
    /// Checks and calls until something is true. At each turn the window has to show what the table holds.
    /// </summary>
    public void Play(Func<bool> done, bool folds = false)
    {
        while (true)
        {
            Until(() => done() || IsAsked, 1200);
            if (done()) return;
            Wait(1.5);
            Assert.Equal([], TableTruth.Differences(SeatedPlayer.Window, Table));
            var panel = SeatedPlayer.Window.ControlPanel;
            var button = panel.GetStateButtonByName("Action", folds && Table.controlpanel.to_call > 0 ? "FoldButton" : "CheckCallButton")!;
            Client.Eyes.Click(button.Node.Active ? button.Node : panel.RaiseButton.Node);
            Wait(0.25);
        }
    }

    /// <summary>Makes the player the leader, who wins when the operator ends it.</summary>
    public void GiveLead(Tournament tournament) => Give(100_000, tournament.Seating.Tables, seat => seat.Player.Name == name);

    /// <summary>
    /// Gives chips to some who sit at these tables, at each between two hands: the house counts the chips after a hand.
    /// </summary>
    public void Give(int chips, IEnumerable<TournamentTable> tables, Func<PokerSeat, bool> whom)
    {
        foreach (var table in Client.House.Ask(_ => tables.ToList()))
            Until(() => Client.House.Ask(_ =>
            {
                var seats = table.Seats.Where(whom).ToList();
                if (table.InRound && seats.Count > 0) return false;
                foreach (var seat in seats) seat.Chips += chips;
                return true;
            }), 300);
    }

    /// <summary>Where the house has the player sitting.</summary>
    public string? TableInHouse(Tournament tournament) =>
        Client.House.Ask(casino => tournament.Seating.TableOf(casino.Accounts.Find(name)!)?.Instance);

    /// <summary>Returns when it is back.</summary>
    public void LoseConnection()
    {
        var before = Reconnects();
        Do("drop");
        Until(() => Reconnects() > before, 14);
        Wait(1);
    }

    private int Reconnects() => Client.Lines.Count(line => line == "Reconnect successful!");

    public void Do(string command) => Assert.Equal("", Client.House.Do(command));

    public void Until(Func<bool> done, double seconds = 60, [CallerArgumentExpression(nameof(done))] string awaited = "") =>
        Client.Until(done, seconds, Frame, awaited);

    public void Wait(double seconds)
    {
        for (var left = seconds; left > 0; left -= Frame) Client.Pass(Frame);
    }

    /// <summary>Nothing went wrong in the game or in the house, and no chip is lost.</summary>
    public void AssertSound()
    {
        Assert.DoesNotContain(Client.Lines, line => line.StartsWith("Exception") || line.StartsWith("Error") && !line.Contains("disconnect"));
        Assert.DoesNotMatch("failed|stopped|went wrong|Nobody answers", Client.HouseOutput.ToString());
        Assert.True(Client.House.Ask(casino => casino.Ledger.AddsUp));
    }

    public void Dispose() => Client.Dispose();
}
