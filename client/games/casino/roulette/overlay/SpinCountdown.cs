namespace client.games.casino.roulette.overlay;

/// <summary>The time that is left to bet, or what the player waits for.</summary>
public sealed class SpinCountdown : Component
{
    private const int HurrySeconds = 10;

    private static readonly Color hurry = Color.Hex("#FF5555");

    private Routine? counting;
    private string told = "";

    public Label Headline = null!, Timer = null!;

    public static string FormatSeconds(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    /// <summary>Counts down anew.</summary>
    public void Count(double secondsLeft)
    {
        Stop(counting);
        if (IsLive) counting = Run(Animate(secondsLeft));
    }

    public void Tell(string key, bool withTime)
    {
        Timer.Show(withTime);
        if (told != key) Headline.Key("roulette", told = key);
    }

    public void Halt() => Stop(counting);

    public Steps Animate(double secondsLeft)
    {
        var seconds = (int)Math.Max(0, secondsLeft);
        var end = Clock.Now + seconds;
        for (; seconds >= 0; seconds--)
        {
            Timer.Text = FormatSeconds(seconds);
            Timer.Color = seconds <= HurrySeconds ? hurry : Color.White;
            yield return Wait.Moment(end - seconds + 1);
        }
    }

    protected override void Build()
    {
        Headline = Kit.Note("", 16);
        Timer = Kit.Amount("0:00", 46).Lowered();
        CasinoKit.Strip(this, 20, Row(14, Headline, Timer));
        Node.Get<Image>()!.In(Look.BrassEdge);
        var inside = Kit.Well().Stretch(1, 1, 1, 1).Apart();
        Compose(inside);
        inside.Node.Index = 0;
    }
}
