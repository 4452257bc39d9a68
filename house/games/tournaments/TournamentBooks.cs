namespace house.games.tournaments;

/// <summary>What the programme keeps for the whole house.</summary>
public sealed class TournamentBooks
{
    /// <summary>
    /// No tournament has had a higher number, in any run. Its name stands in results that a later house may tell, where it must not
    /// mean another one.
    /// </summary>
    public int LastNumber { get; set; }
}
