using core.api;

namespace client.games.casino.roulette.wheel;

/// <summary>Hears from a spin that its ball lies still.</summary>
public sealed class WheelAnimEventHandler : Component
{
    /// <summary>The server answers with the winnings.</summary>
    public void showWinnings()
    {
        Log.Plain("calling showwinnings");
        CameraController.game?.Acknowledge(MethodName.AnimDone);
    }
}
