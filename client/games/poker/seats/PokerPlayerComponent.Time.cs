using core.models.players;

namespace client.games.poker.seats;

// The player's time and the player's words.
public partial class PokerPlayerComponent
{
    private const float SpeechTime = 4;

    private Routine? ChatThread;
    private Vector2 mouth;

    /// <summary>The running bar.</summary>
    public Routine? TimerRef { get; private set; }

    /// <summary>Runs the player's time down from what the table says is left, with or without the glow of the turn.</summary>
    public void StartTimer(Player p, bool animate)
    {
        StopTimer();
        TimerRef = Run(AnimateTimer(p, p.timer_state == PlayerTimerType.POOL));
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
    public void SpeakFrom(Vector2 at, float part)
    {
        mouth = at;
        ChatBubble.Rect.Pivot = new Vector2(part, 0);
        ChatBubble.Tail.Rect.AnchorMin = ChatBubble.Tail.Rect.AnchorMax = new Vector2(part, 0);
    }

    /// <summary>Lets the player say something for a while.</summary>
    public void ShowChat(string text)
    {
        Stop(ChatThread);
        ChatThread = Run(ChatThreadInternal(text));
    }

    private Steps AnimateTimer(Player p, bool isPool)
    {
        TimeFill.Color = isPool ? TimerPool : TimerNormal;
        Timer.Node.Active = true;
        Timer.Part = 1;
        double left = p.timer?.left ?? 0, total = p.timer?.total ?? 0;
        var kind = p.timer_state;
        var written = -1;
        ShowTimeBank(isPool);
        while (left > 0)
        {
            var seconds = (int)Math.Ceiling(left);
            if (isPool && seconds != written) TimerText.Text = Localized.Get("game", "TIME_BANK", new LParams { ["seconds"] = written = seconds });
            left -= Clock.Delta;
            Timer.Part = (float)Math.Max(left / total, 0);
            yield return Wait.Frame;
        }

        if (!isPool && kind == PlayerTimerType.NORMAL && p.get_timer_left(PlayerTimerType.POOL) > 0)
        {
            p.start_timer(PlayerTimerType.POOL);
            yield return Wait.For(AnimateTimer(p, true));
        }
        else
        {
            Timer.Node.Active = false;
            ShowTimeBank(false);
        }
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
        // At the upper seats a long text needs the room of the face, too.
        ChatBubble.Rect.AnchoredPosition = new Vector2(mouth.X, -MathF.Max(mouth.Y, ChatBubble.Rect.Height + 6));
        var manners = ChatBubble.Node.Get<Animator>()!;
        manners.Set("IsOn", true);
        yield return Wait.Seconds(SpeechTime);
        manners.Set("IsOn", false);
    }
}
