using client.games.casino.roulette.board;
using client.ui.popups;
using static tests.client.restless.Sight;

namespace tests.client.restless.presses;

/// <summary>
/// The other half of what a press means: what it names happens soon, or the player reads why not. That it will go "a little later" is
/// a reason only as long as it comes true.
/// </summary>
internal sealed class Debts
{
    // In seconds: what a press asks for takes a few answers, and at a machine the player's eyes.
    private const double Soon = 5, ALittle = 15;

    private readonly Watchdog dog;
    private readonly List<Offer> open = [];
    private readonly List<(Toggle Switch, bool Wanted, double At)> switches = [];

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
        if (target.Get<Toggle>() is not { IsUsable: true } toggle) return;
        // It may take another one back.
        switches.Clear();
        // Whoever sits out between two hands does so at once.
        if (toggle is not { IsOn: true, Together: not null } && target.Name != "SitoutNextHandToggle" && dog.IsCalm)
            switches.Add((toggle, !toggle.IsOn, dog.Now));
    }

    public void Pay(Done done)
    {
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
        foreach (var press in switches.FindAll(press => dog.Now - press.At > 1))
        {
            switches.Remove(press);
            if (press.Switch.IsLive && press.Switch.IsOn != press.Wanted) dog.Fault($"Pressed, and stays as it was: {press.Switch.Node.Path}");
        }
    }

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
        switches.Clear();
    }

    // What an operator does goes before what the player wants.
    private void OnNote(string line)
    {
        if (line.Contains("operator: ")) Forgive();
    }
}
