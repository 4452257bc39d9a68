using core.state.catalogue;

namespace house.games.slots;

/// <summary>So many of one symbol on a line, from the left.</summary>
public readonly record struct LineWin(int Line, char Symbol, int Count)
{
    /// <summary>How many times the bet on the line that pays.</summary>
    public int Pays => SlotPays.Of(Symbol, Count);

    public bool IsJackpot => Symbol == SlotPays.Wild && Count == SlotRules.Reels;
}
