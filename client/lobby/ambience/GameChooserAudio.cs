namespace client.lobby.ambience;

/// <summary>
/// The sounds of the house. Music plays everywhere but at the door and at the games; the night garden, with a
/// harp now and then, is heard only in the lobby itself.
/// </summary>
public sealed class GameChooserAudio : Singleton<GameChooserAudio>
{
    private static readonly WindowID[] windowsWithAtmo = [WindowID.GameChooser];

    private static readonly WindowID[] gameWindows =
        [WindowID.PokerGame, WindowID.SlotGame, WindowID.VideoPokerGame, WindowID.Login, WindowID.RouletteGame];

    private const float Look = 0.1f;

    // The bars of the music in which some of the random sounds fit its harmony. One that no bar names fits everywhere.
    private (double Second, string[] Clips)[] bars = [];

    public FadingSound MusicSource = new(0.95f), AtmoSource = new(0.65f), RandomSource = new(0.6f);
    public string[] RandomClips = ["sounds/harp1", "sounds/harp2", "sounds/harp3"];

    /// <summary>The pause after one of the random sounds, in seconds.</summary>
    public float MinInterval = 14, MaxInterval = 32;

    /// <summary>Played in December in place of the brand's music, by a brand that has a sound of this name.</summary>
    public string ChristmasMusic = "sounds/christmas";

    /// <summary>The random sound that was drawn last.</summary>
    public string? LastClip { get; private set; }

    public void OnAfterWindowChange(Window? from, Window to)
    {
        if (Crosses(gameWindows, from, to) is { } atGame) Turn(MusicSource, !atGame);
        if (Crosses(windowsWithAtmo, from, to) is not { } inLobby) return;
        Turn(RandomSource, inLobby);
        Turn(AtmoSource, inLobby);
    }

    protected override void Build() => Compose(MusicSource, AtmoSource, RandomSource);

    protected override void OnStarted()
    {
        var isSeason = ChristmasOnly.IS_IT_CHRISTMAS_ALREADY() && Assets.Sound(ChristmasMusic) != null;
        if ((isSeason ? ChristmasMusic : ClientConfig.Current.LobbyMusic) is { Length: > 0 } music)
        {
            MusicSource.Source.Sound = Assets.Sound(music);
            bars = [.. ReadBars(Assets.Text(music + ".txt") ?? "")];
        }
        MusicSource.Source.Play();
        AtmoSource.Source.Sound = Assets.Sound("sounds/night");
        AtmoSource.Source.Play();
        Run(PlayRandomSound());
        this.WaitFor(() => WindowManager.instance != null, () =>
        {
            WindowManager.Instance.OnAfterWindowChange += OnAfterWindowChange;
            if (WindowManager.Instance.CurrentWindow is { } first) OnAfterWindowChange(null, first);
        });
    }

    // Whether the change leads into these windows or out of them; none when it stays on its side.
    private static bool? Crosses(WindowID[] windows, Window? from, Window to)
    {
        var inside = windows.Contains(to.ID);
        return from != null && windows.Contains(from.ID) == inside ? null : inside;
    }

    private static void Turn(FadingSound layer, bool on)
    {
        if (on) layer.FadeIn();
        else layer.FadeOut();
    }

    private static IEnumerable<(double, string[])> ReadBars(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            if (line.Split(' ') is [var second, .. var clips])
                yield return (Values.Number(second), [.. clips.Select(clip => "sounds/" + clip)]);
    }

    // What may be heard now, but never the last one again unless there is no other.
    private string[] Fitting()
    {
        var now = MusicSource.Source.Position;
        return Array.FindAll(RandomClips, clip =>
        {
            var its = Array.FindAll(bars, bar => bar.Clips.Contains(clip));
            return (clip != LastClip || RandomClips.Length == 1)
                && (its.Length == 0 || Array.Exists(its, bar => now >= bar.Second && now < bar.Second + 2 * Look));
        });
    }

    private Steps PlayRandomSound()
    {
        while (RandomClips.Length > 0)
        {
            var fitting = Fitting();
            for (; fitting.Length == 0; fitting = Fitting()) yield return Wait.Seconds(Look);
            LastClip = fitting.RandomItem();
            var sound = Assets.Sound(LastClip);
            RandomSource.Source.PlayOnce(sound);
            yield return Wait.Seconds(float.Lerp(MinInterval, MaxInterval, Chance.Source.NextSingle()) + (sound?.Length ?? 0));
        }
    }
}
