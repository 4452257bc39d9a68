/*
 * Precedes every answer to the guest's own roulette bets with a bet, a repeated bet and a clearing
 * for another chair.
 */
using house.games.roulette;
using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>At roulette everybody hears whose bet has been taken.</summary>
internal sealed class OthersBets : Habit
{
    private static readonly string[] answers = ["SET_BET_ACK", "SET_BET_REJ", "CLEAR_BET_ACK", "CLEAR_BET_REJ", "SET_PREV_BET_ACK", "SET_PREV_BET_REJ"];

    // Just before the own answer it matters most.
    protected override IEnumerable<Said> Tell(Guest guest, Said said) =>
        said.Is(answers) && guest.Games.Find(game => game.Instance == said.Manager) is RouletteTable table
            ? [.. Taken(said.Manager!, table.SeatOf(guest.Account)?.Chair == 0 ? "1" : "0"), said]
            : [said];

    /// <summary>
    /// The chair is never the guest's: "1" for whoever sits in chair 0, otherwise "0", even without
    /// a seat. The clearing comes last and takes the invented bets away.
    /// </summary>
    private static Said[] Taken(string table, string chair) =>
    [
        new(table, "SET_BET_ACK", [chair, "0", "1", "Ered", "10"]),
        new(table, "SET_PREV_BET_ACK", [chair, "0", "0", "1", "Ered", "10"]),
        new(table, "CLEAR_BET_ACK", [chair]),
    ];
}
