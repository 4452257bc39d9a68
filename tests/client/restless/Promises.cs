using System.Text.RegularExpressions;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.poker.actions;
using client.shop.gifts;
using client.ui.notices;
using core.models.players;
using tests.client.doors;
using tests.client.doors.connection;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>What players count on everywhere, tried in the middle of everything.</summary>
internal sealed partial class Promises(HeadlessGame game, Watchdog dog, Hands hands, Errands errands, FaultInjection faults, Random random)
{
    // How many controls beside one are pressed before that one counts as dead.
    private const int Neighbours = 4;

    // So many chips at a machine pay for more than one bet, on any number of lines.
    private const double Choice = 100;

    private readonly List<string> players = [];

    // Begins what this player types, and nobody else's text.
    private string Mark
    {
        get
        {
            if (!players.Contains(Player.self.id!)) players.Add(Player.self.id!);
            return $"Mine {players.IndexOf(Player.self.id!)}:";
        }
    }

    /// <summary>Of what another player has typed nothing is left, and a notice lies on nothing that could be clicked.</summary>
    public void Look()
    {
        var covered = CoveredByNotices().ToList();
        // A notice has a few frames to make way for what has just come.
        if (covered.Count > 0) dog.Pass(0.25);
        foreach (var control in covered.Intersect(CoveredByNotices())) dog.Fault(control);
        if (!LoginController.IsLoggedIn) return;
        foreach (var field in Scenes.All<TextInput>().Where(field => AnyMark().IsMatch(field.Text) && !field.Text.StartsWith(Mark)))
            dog.Fault($"Another player has typed into {field.Node.Path}");
    }

    /// <summary>What looks usable does something, if only after something else beside it was pressed.</summary>
    public void PressOnce()
    {
        // Of several equal boxes one comes after the other, and at roulette it depends on the place of the cloth.
        if (!dog.IsCalm || Manager.HasPopup || Current == WindowID.RouletteGame || ChipsAtMachine < Choice
            || Clickable() is not { Count: > 0 } controls) return;
        var control = hands.Choose(controls);
        var (window, name) = (Current, Describe(control));
        dog.Note("press once " + name);
        for (var tries = 0; !HasEffect(control); tries++)
        {
            // Half out of sight in a list, it may just be missed.
            var isHit = HitTest.At(Pointer.Position)?.Path.StartsWith(control.Path) == true;
            if (!isHit || !dog.IsCalm || Current != window || Clickable() is not { } others || !others.Remove(control)) return;
            if (tries == Neighbours || others.Count == 0)
            {
                dog.Fault($"Pressed, and nothing changes: {name}, {control.Path}");
                return;
            }
            // The chosen tab and the smallest amount can only do something once another has been chosen.
            game.Eyes.Click(others.OrderBy(other => Vector3.Distance(other.WorldPosition, control.WorldPosition)).ElementAt(Math.Min(tries, others.Count - 1)));
            game.Look(0.75);
            if (Current != window || !Clickable().Contains(control)) return;
        }
    }

    /// <summary>A second click does nothing that the first one wouldn't.</summary>
    public void ClickTwice()
    {
        var controls = Clickable();
        if (controls.Count == 0) return;
        var control = random.Pick(controls);
        var name = Describe(control);
        dog.Note("click twice " + name);
        foreach (var fault in DoubleClick.FaultsOf(game, control, isAnswered: random.Next(2) == 0)) dog.Fault($"Clicked twice, {name}: {fault}");
    }

    /// <summary>What the house has done is neither told as a failure nor offered again when only the answer was lost.</summary>
    public void LoseAnswer()
    {
        LetAllBeAnswered();
        // Most clicks ask the house for nothing.
        for (var tries = 0; tries < 20 && IsQuiet() && Clickable() is { Count: > 0 } controls; tries++)
        {
            var (window, control) = (Current, random.Pick(controls));
            var name = Describe(control);
            dog.Note("click and lose the answer " + name);
            var found = LostAnswer.FaultsOf(game, control, each => game.Eyes.Click(each),
                () => Current == window ? Clickable().Find(each => each == control) : null, out _);
            foreach (var fault in found ?? []) dog.Fault($"Its answer lost, {name}: {fault}");
            if (found != null) return;
            // What the click has opened or put away is there to be read.
            dog.Pass(0.05);
        }
    }

    /// <summary>Over a slow line a click counts once, and only its own answer ends the wait.</summary>
    public void AnswerLate()
    {
        LetAllBeAnswered();
        if (random.Next(2) == 0) errands.OfferChips();
        for (var tries = 0; tries < 20 && IsQuiet() && Clickable() is { Count: > 0 } controls; tries++)
        {
            var control = (Manager.CurrentWindow as SendChipsWindow)?.SendButton.Node ?? random.Pick(controls);
            var name = Describe(control);
            dog.Note("click over a slow line " + name);
            if (SlowLine.Hold(game, () => game.Eyes.Click(control)) is not { } deed) continue;
            foreach (var fault in SlowLine.FaultsOf(game, control, deed, random.Next(4, 7))) dog.Fault($"On its way, {name}: {deed}: {fault}");
            SlowLine.Release(game);
            // What others were said to have done at a table they haven't.
            faults.Cut();
            return;
        }
    }

    /// <summary>Whoever plays poker bets only by a click, or by a choice made ahead that can still be seen.</summary>
    public void PlayPoker()
    {
        errands.SitAtPoker();
        for (var until = dog.Now + 90; dog.Now < until && Current == WindowID.PokerGame; dog.Pass(1))
        {
            // Whoever folds sees little.
            var offered = Scenes.All<BetButton>().Where(button => CanUse(button.Button) && !button.Node.Name.Contains("Fold")).ToList();
            // A choice made ahead is left to count.
            if (offered.Count > 0 && !offered.Exists(button => button.Highlight.Active)) hands.Click(random.Pick(offered));
        }
    }

    /// <summary>Under the sign for waiting no key does anything.</summary>
    public void TypeUnderTheSign()
    {
        // In the settings it waits for another language, whose texts come in between.
        if (!Manager.LoadingPanel.Active || Current == WindowID.Settings) return;
        App.Current.Step(0);
        var before = new Standing();
        App.Current.Step(0);
        // What moves by itself proves nothing, and a question would lie over the sign.
        if (new Standing().Since(before).Any() || !Manager.LoadingPanel.Active || Manager.HasPopup) return;
        dog.Note("type under the sign");
        App.Current.Input.Type("lost 7");
        foreach (var key in (Key[])[Key.Enter, Key.Space, Key.Up, Key.Backspace, Key.Tab, Key.Enter])
        {
            App.Current.Input.KeyDown(key);
            App.Current.Step(0);
            App.Current.Input.KeyUp(key);
            App.Current.Step(0);
        }
        foreach (var change in new Standing().Since(before)) dog.Fault("Typed under the sign: " + change);
    }

    /// <summary>What was typed and chosen is still there after a lost connection.</summary>
    public void LoseConnection()
    {
        if (!LoginController.IsLoggedIn || Manager.IsInGame) return;
        faults.Rest();
        dog.Pass(5);
        if (!IsQuiet() || Manager.IsInGame) return;
        var window = Current;
        foreach (var field in Manager.CurrentWindow!.Node.AllBelow<TextInput>().Where(CanUse).ToList()) hands.Fill(field, Mark);
        dog.Pass(1);
        if (!IsQuiet() || Current != window) return;
        var before = new Standing(onlyChoices: true);
        faults.Cut();
        for (var until = dog.Now + Watchdog.Patience; dog.Now < until;)
        {
            dog.Pass(1);
            if (IsQuiet()) break;
        }
        dog.Pass(1);
        if (Current != window || !IsQuiet()) return;
        foreach (var change in new Standing(onlyChoices: true).Since(before).Where(IsOfTheirOwn)) dog.Fault("After a lost connection: " + change);

        // What has come, gone or grown since was nobody's choice.
        static bool IsOfTheirOwn(string change) => !change.Contains(": nothing -> ") && !change.EndsWith(" -> nothing") && !change.Contains(": at <");
    }

    private static double? ChipsAtMachine => Manager.CurrentWindow switch
    {
        SlotGameWindow => SlotGameWindow.game?.self_chips,
        VideoPokerGameWindow => VideoPokerGameWindow.game?.self_chips,
        _ => null,
    };

    private bool HasEffect(Node control) =>
        new Effect(game, () => dog.OpenedOutside, control).Follows(() => game.Eyes.Click(control));

    // What the house has ignored before must not be told, or asked for again, in the middle of a trial.
    private void LetAllBeAnswered()
    {
        faults.Rest();
        dog.Pass(Requests.Timeout + 5);
    }

    private static List<Node> Clickable() =>
        Controls().FindAll(control => control.Get<Slider>() == null && control.Get<TextInput>() == null && control.Get<IDrag>() == null);

    private static bool IsQuiet() => LoginController.IsLoggedIn && !Manager.HasPopup && !Manager.LoadingPanel.Active
        && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle;

    private static IEnumerable<string> CoveredByNotices()
    {
        if (NotificationManager.Instance is not { IsNotificationDisplayed: true, NotificationObject: var toast }) return [];
        var reached = Controls();
        toast.fader.TakesClicks = false;
        var all = Controls();
        toast.fader.TakesClicks = true;
        // In the lobby it stands in for the news.
        return all.Except(reached).Where(control => control.Name != "Marquee")
            .Select(control => $"A notice covers {Describe(control)}");
    }

    [GeneratedRegex(@"^Mine \d+:")]
    private static partial Regex AnyMark();
}
