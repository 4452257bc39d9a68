using core.state;

namespace client.lobby.chooser;

// The strip of news: one line after the other, typed letter by letter; the jackpot
// while its category is open.
public sealed partial class GameChooserWindow
{
    private const float MARQUEE_CHANGE_TEXT = 3, LetterTime = 0.025f;

    // A picture for each letter would be most of what the resting lobby costs: where nobody seems to look, they come four at a time.
    private const int LettersUnseen = 4;
    private const double UnseenAfter = 60;

    private readonly List<MarqueeItem> marqueeItems = [new MarqueeItemPlayer(), new MarqueeItemFriends(), new MarqueeItemNextTournament()];
    private string jackpotCategory = "", marqueeText = "";
    private Routine? marqueeIterator, jackpotWait;
    private double lastMarqueeChanged;
    private int currentMarquee = -1, marqueeTyped;

    private static int LettersAtOnce => Clock.RealNow < App.Current.TouchedAt + UnseenAfter ? 1 : LettersUnseen;

    // Not the jackpot, and no line that is still being typed.
    private bool IsMarqueeALink => jackpotCategory == "" && marqueeIterator is not { IsRunning: true }
        && currentMarquee >= 0
        && marqueeItems[currentMarquee].Target != WindowID.None;

    /// <summary>Shows the jackpot of a category as soon as it is known, or goes on with the news.</summary>
    public void SetJackpotBar(bool show, string category)
    {
        CloseJackpotBar();
        if (!show) return;
        (string Key, string Group)? jackpot = category switch
        {
            "slot" => ("JACKPOT_SLOT", GameManager.JACKPOT_GROUP_SLOT),
            "videopoker" => ("JACKPOT_VPOKER", GameManager.JACKPOT_GROUP_VIDEOPOKER),
            "poker" => ("JACKPOT_POKER", GameManager.JACKPOT_GROUP_POKER),
            _ => null,
        };
        if (jackpot is var (key, group)) jackpotWait = Run(ShowJackpot(category, key, group));
    }

    /// <summary>Types a new text.</summary>
    public void SetMarqueeText(string msg)
    {
        Stop(marqueeIterator);
        marqueeIterator = Run(Type(msg));
    }

    public void OnMarqueeClick()
    {
        if (IsMarqueeALink) marqueeItems[currentMarquee].OnClick();
    }

    private void CloseJackpotBar()
    {
        Stop(jackpotWait);
        jackpotCategory = "";
    }

    // The next player's news begin with the first line.
    private void ForgetNews()
    {
        Stop(marqueeIterator);
        (marqueeText, marqueeTyped, currentMarquee) = ("", 0, -1);
        lastMarqueeChanged = double.NegativeInfinity;
    }

    private Steps ShowJackpot(string category, string key, string group)
    {
        while (GameManager.getJackpot(group) < 0) yield return Wait.Frame;
        jackpotCategory = category;
        SetMarqueeText(Localized.Get("gamechooser", key, new LParams { ["money"] = GameManager.getJackpot(group).WholeChips() }));
    }

    private Steps Type(string msg)
    {
        marqueeText = msg;
        for (marqueeTyped = 1; ;)
        {
            MarqueeText.Put(marqueeText, marqueeTyped);
            App.Current.StayAtRest();
            if (marqueeTyped >= msg.Length) break;
            var letters = LettersAtOnce;
            yield return Wait.Seconds(LetterTime * letters);
            marqueeTyped += letters;
        }
    }

    private void ShowMarquee()
    {
        if (jackpotCategory == "" && Clock.Now - lastMarqueeChanged > MARQUEE_CHANGE_TEXT)
            RandomMarqueeText();
        MarqueeText.Put(marqueeText, marqueeTyped);
        MarqueeButton.Interactable = IsMarqueeALink;
    }

    // Friends can always be counted, so one round over the items finds something.
    private void RandomMarqueeText()
    {
        lastMarqueeChanged = Clock.Now;
        MarqueeItem item;
        do
        {
            currentMarquee = (currentMarquee + 1) % marqueeItems.Count;
            item = marqueeItems[currentMarquee];
            item.Initialize();
        }
        while (!item.IsValid);
        SetMarqueeText(item.GetString());
    }
}
