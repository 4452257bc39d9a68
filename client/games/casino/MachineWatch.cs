namespace client.games.casino;

/// <summary>
/// A machine's button comes back with the server's answer, and so does the cloth of a roulette table. When that stays
/// out, the game is asked how it stands; when that doesn't help either, the player is told.
/// </summary>
public sealed class MachineWatch(
    Func<bool> isPlayable, Action askAgain, Action giveUp, float patience = MachineWatch.PatienceSeconds) : Component
{
    public const float PatienceSeconds = 12;

    private const int MostQuestions = 3;

    // Where frames are very long the reels take longer, too.
    private const float LongestFrame = 0.25f;

    private float waited;
    private int questions;

    protected override void OnEnabled() => StartAnew();

    protected override void OnFrame()
    {
        // While the connection is away, nobody could have answered.
        if (isPlayable() || ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle) StartAnew();
        waited += Math.Min(Clock.Delta, LongestFrame);
        if (waited < patience) return;
        waited = 0;
        if (questions++ < MostQuestions) askAgain();
        else giveUp();
    }

    private void StartAnew()
    {
        waited = 0;
        questions = 0;
    }
}
