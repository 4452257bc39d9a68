using core.models.players;

namespace client.games.poker.seats;

// The player's time and the player's words.
public partial class PokerPlayerComponent
{
    // The tail needs so much of the bubble's lower edge on both sides.
    private const float SpeechTime = 4, TailRoom = 16;

    private Routine? ChatThread;
    private Vector2 mouth;
    private float tailPart;

    /// <summary>The running bar.</summary>
    public Routine? TimerRef { get; private set; }

    /// <summary>Runs the player's time down from what the table says is left, with or without the glow of the turn.</summary>
    public void StartTimer(Player p, bool animate)
    {
        StopTimer();
        TimerRef = Run(Count(p));
        Highlight.Set("IsOn", animate);
    }

    public void StopTimer()
    {
        Stop(TimerRef);
        TimerRef = null;
        Timer.Node.Active = false;
        ShowTimeBank(false);
        Highlight.Set("IsOn", false);
    }

    /// <summary>Puts the tail of the player's bubble there; it hangs at this part of the bubble's width.</summary>
    public void SpeakFrom(Vector2 at, float part) => (mouth, tailPart) = (at, part);

    /// <summary>Lets the player say something for a while.</summary>
    public void ShowChat(string text)
    {
        Stop(ChatThread);
        ChatThread = Run(ChatThreadInternal(text));
    }

    private Steps Count(Player player)
    {
        var written = -1;
        foreach (var timer in player.TimeLeft())
        {
            var isBank = player.timer_state == PlayerTimerType.POOL;
            var seconds = (int)Math.Ceiling(timer.left);
            TimeFill.Color = isBank ? TimerPool : TimerNormal;
            Timer.Node.Active = true;
            Timer.Part = (float)(timer.left / timer.total);
            ShowTimeBank(isBank);
            if (isBank && seconds != written)
                TimerText.Text = Localized.Get("game", "TIME_BANK", new LParams { ["seconds"] = written = seconds });
            yield return Wait.Frame;
        }
        Timer.Node.Active = false;
        ShowTimeBank(false);
    }

    private void ShowTimeBank(bool on)
    {
        TimerText.Show(on);
        NameText.Show(!on);
    }

    private Steps ChatThreadInternal(string text)
    {
        ChatBubble.Say(text);
        Layout.Now();
        var (bubble, tail) = (ChatBubble.Rect, ChatBubble.Tail.Rect);
        var part = Math.Clamp(tailPart, TailRoom / bubble.Width, 1 - TailRoom / bubble.Width);
        tail.AnchorMin = tail.AnchorMax = bubble.Pivot = new Vector2(part, 0);
        // At the upper seats a long text needs the room of the face, too.
        bubble.AnchoredPosition = new Vector2(mouth.X, -MathF.Max(mouth.Y, bubble.Height + 6));
        var manners = ChatBubble.Node.Get<Animator>()!;
        manners.Set("IsOn", true);
        yield return Wait.Seconds(SpeechTime);
        manners.Set("IsOn", false);
    }
}
