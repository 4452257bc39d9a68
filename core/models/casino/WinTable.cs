namespace core.models.casino;

/// <summary>One row of a video-poker machine's pay table.</summary>
public sealed class WinTable(string hand_rank, double amount) : CoreObject
{
    /// <summary>The key of the hand's name.</summary>
    public string hand_rank = hand_rank;

    /// <summary>What it pays at the chosen bet.</summary>
    public double amount = amount;
}
