namespace client.ui.windows;

/// <summary>A large panel over the windows that tells what the player has won. Notices and news wait for it.</summary>
public interface IReward
{
    bool IsShowing { get; }

    /// <summary>It is on the screen, or waits for its moment.</summary>
    bool IsExpected { get; }

    void Hide();
}
