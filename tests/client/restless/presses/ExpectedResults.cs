using client.games.casino.roulette.board;
using client.games.poker;
using client.games.poker.actions;
using client.ui.popups;
using core.models.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless.presses;

/// <summary>
/// The other half of what a press means: what it names happens soon, or the player reads why not. That it will go "a little later" is
/// a reason only as long as it comes true.
/// </summary>
internal sealed class ExpectedResults
{
    // In seconds: what a press asks for takes a few answers.
    private const double Soon = 5, ALittle = 15;

    private readonly Watchdog dog;
    private readonly List<Offer> open = [];

    // What was to go a little later, since when, and how often it has been tried.
    private readonly Dictionary<string, (double Since, int Tries)> putOff = [];
    private string read = "";

    public ExpectedResults(Watchdog dog)
    {
        this.dog = dog;
        dog.Noted += OnNote;
    }

    /// <summary>The house can do what the pressed control has said.</summary>
    public void Add(Offer offer)
    {
        if (dog.IsCalm && !offer.MayComeToNothing) open.Add(offer);
    }

    public void OnPress(Node target)
    {
        if (!dog.IsCalm) return;
        // Whoever sits out between two hands does so at once.
        if (target.Get<Toggle>() is { IsUsable: true, Node.Name: not "SitoutNextHandToggle" } toggle and not { IsOn: true, Together: not null })
            Switch(target, () => toggle.IsOn);
    }

    /// <summary>Another choice is made for the coming turn, or the same one taken back.</summary>
    public void Choose(BetButton choice) => Switch(choice.Node,
        // The turn may have come while the row slides away. It may also come in this very moment, and so may a break of the connection.
        () => dog.IsCalm && PokerGameWindow.game.controlpanel.state == ControlPanelState.ST_PRE_ACTION ? choice.Highlight.Active : null);

    public void Meet(Done done)
    {
        if (open.Find(offer => offer.Covers(done)) is not { } paid) return;
        open.Remove(paid);
        // Of several free seats one is taken.
        if (done.Deed == Deed.SitsDown) open.RemoveAll(offer => offer.Covers(done));
        putOff.Remove(paid.Says);
    }

    public void Look()
    {
        if (!dog.IsCalm) open.Clear();
        Read();
        // What waited for its turn there is dropped.
        if (Current != WindowID.RouletteGame) open.RemoveAll(offer => offer.Deeds == Deed.Lays);
        // A reward that has waited comes in place of a machine's next round.
        if (Manager.Reward != null) open.RemoveAll(offer => offer.Deeds.HasFlag(Deed.Begins));
        foreach (var offer in open.FindAll(offer => dog.Now - offer.At > Soon))
        {
            open.Remove(offer);
            dog.Fault($"Pressed, and nothing comes of it: {offer}");
        }
    }

    // The control hears of the click after this.
    private void Switch(Node control, Func<bool?> isOn)
    {
        if (isOn() is not { } before) return;
        App.Post(() =>
        {
            if (control.ActiveInScene && isOn() == before) dog.Fault($"Pressed, and stays as it was: {control.Path}");
        });
    }

    private void Read()
    {
        // At roulette the board says it.
        if (RouletteBet.instance?.maxBetText is { IsLive: true }) open.RemoveAll(offer => offer.Deeds == Deed.Lays);
        var words = Seen<PopupPanel>().FirstOrDefault()?.Message.Text ?? "";
        if (words == read) return;
        read = words;
        if (words == "") return;
        if (words == Localized.Get("errors", "REJ")) open.ForEach(PutOff);
        open.Clear();
    }

    private void PutOff(Offer offer)
    {
        var (since, tries) = putOff.GetValueOrDefault(offer.Says, (dog.Now, 0));
        putOff[offer.Says] = (since, tries + 1);
        if (tries > 1 && dog.Now - since > ALittle) dog.Fault($"Put off again and again since {since:0} s: {offer}");
    }

    // What an operator does goes before what the player wants, and a trial may have broken the connection and put away what was told upon it.
    private void OnNote(string line)
    {
        if (line.Contains("operator: ") || line == "Socket disconnected") open.Clear();
    }
}
