using core.models.poker;

namespace tests.client.restless.presses;

/// <summary>What the house does for a person only if that person wants it.</summary>
[Flags]
internal enum Deed
{
    /// <summary>Chips go from the account to a game.</summary>
    Brings = 1,

    /// <summary>A place in a tournament is taken, or given up again.</summary>
    Enters = 2, Withdraws = 4,

    /// <summary>Chips or points go elsewhere.</summary>
    SendsChips = 8, BuysGifts = 16, SpendsPoints = 32,

    /// <summary>At roulette chips are laid, at a machine a round is played.</summary>
    Lays = 64, Plays = 128,

    /// <summary>At poker; a check is a bet of nothing.</summary>
    Bets = 256, Folds = 512, PostsBlind = 1024,

    /// <summary>A seat is left with so many chips, or the house altogether.</summary>
    GetsUp = 2048, Goes = 4096,

    /// <summary>Costs nothing: a seat is taken, a round begins at a machine, a line is written, friendship is asked for or made, something is
    /// bought in the practice store.</summary>
    SitsDown = 8192, Begins = 16384, Writes = 32768, Befriends = 65536, Buys = 131072,
}

/// <summary>Something that the house has done for a person.</summary>
/// <param name="Place">The game or tournament where it is done; of whoever goes, a tournament to come in which a place is left behind.</param>
/// <param name="Hand">Only at poker, with its stage.</param>
internal sealed record Done(Deed Deed, decimal Chips = 0, string Place = "", string? Hand = null, TableState Stage = TableState.IDLE);
