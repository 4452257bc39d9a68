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
internal sealed class Debts
{
    // In seconds: what a press asks for takes a few answers, and what it only switches one.
    private const double Soon = 5, AtOnce = 0.5, ALittle = 15;

    private readonly Watchdog dog;
    private readonly List<Offer> open = [];

    // The last thing that was switched on or off, until it has stayed so for a moment.
    private (Node Switch, Func<bool> IsOn, bool Wanted, double At)? switched;

    // What was to go a little later, since when, and how often it has been tried.
    private readonly Dictionary<string, (double Since, int Tries)> putOff = [];
    private string read = "";

    public Debts(Watchdog dog)
    {
        this.dog = dog;
        dog.Noted += OnNote;
    }

    /// <summary>The house can do what the pressed control has said.</summary>
    public void Owe(Offer offer)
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
    public void Choose(BetButton choice)
    {
        var (table, moment) = (PokerGameWindow.game, (PokerGameWindow.game.round_id, PokerGameWindow.game.state));
        var before = choice.Highlight.Active;
        if (dog.IsCalm) Switch(choice.Node, () => table.controlpanel.state == ControlPanelState.ST_PRE_ACTION && (table.round_id, table.state) == moment
            ? choice.Highlight.Active : !before);
    }

    public void Pay(Done done)
    {
        // A choice for the coming turn has done its work.
        if (done.Hand != null) switched = null;
        if (open.Find(offer => offer.Covers(done)) is not { } paid) return;
        open.Remove(paid);
        putOff.Remove(paid.Says);
    }

    public void Look()
    {
        if (!dog.IsCalm) Forgive();
        Read();
        foreach (var offer in open.FindAll(offer => dog.Now - offer.At > Soon))
        {
            open.Remove(offer);
            dog.Fault($"Pressed, and nothing comes of it: {offer}");
        }
        if (switched is not { } press || dog.Now - press.At < AtOnce) return;
        switched = null;
        if (press.Switch.ActiveInScene && press.IsOn() != press.Wanted) dog.Fault($"Pressed, and stays as it was: {press.Switch.Path}");
    }

    private void Switch(Node control, Func<bool> isOn) => switched = (control, isOn, !isOn(), dog.Now);

    private void Read()
    {
        var words = Seen<PopupPanel>().FirstOrDefault()?.Message.Text ?? (RouletteBet.instance?.maxBetText is { IsLive: true } note ? note.Text : "");
        if (words == read) return;
        read = words;
        if (words == "") return;
        if (words == Localized.Get("errors", "REJ")) open.ForEach(PutOff);
        Forgive();
    }

    private void PutOff(Offer offer)
    {
        var (since, tries) = putOff.GetValueOrDefault(offer.Says, (dog.Now, 0));
        putOff[offer.Says] = (since, tries + 1);
        if (tries > 1 && dog.Now - since > ALittle) dog.Fault($"Put off again and again since {since:0} s: {offer}");
    }

    private void Forgive()
    {
        open.Clear();
        switched = null;
    }

    // What an operator does goes before what the player wants.
    private void OnNote(string line)
    {
        if (line.Contains("operator: ")) Forgive();
    }
}
