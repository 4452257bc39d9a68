/*
 * Lets the operator push a player's tournament to its start, a break, the bubble or its end. The
 * callback first settles which running tournament is meant, then hands the step to Tournament,
 * where a break or a cut takes hold only once the hands being played are over. A start looks among
 * the waiting tournaments instead, and an end can also finish the casino series the player is in.
 */
using house.games.tournaments.casino;

namespace house.games.tournaments;

/// <summary>The operator's way to move a player's tournament on without waiting for it.</summary>
public static class TournamentCommands
{
    public static void Add(Casino casino, Reception reception, CasinoTournamentDesk casinoDesk) =>
        reception.Operator.AddForPlayer("tour", "start|break|bubble|end", (guest, words) =>
        {
            var programme = casino.Tournaments;
            var running = programme.All.Where(tournament => tournament.IsRunning).ToList();
            // A seat counts before a mere view, so a seated player who watches another tournament
            // still moves their own.
            var own = running.FindLast(tournament => tournament.Seating.TableOf(guest.Account) != null)
                ?? running.FindLast(tournament => tournament.Seating.Watchers.Contains(guest) || tournament.Name == guest.DetailsOf);
            var casinoRuns = casinoDesk.All.Where(series => series.Open.Has(guest.Account)).ToList();
            switch (words[0])
            {
                case "start":
                    programme.Start(NextFor(programme, guest.Account));
                    break;
                case "break":
                    Running().CallBreak();
                    break;
                case "bubble":
                    // With six paid places this leaves seven players, so the next to fall out wins
                    // nothing; if fewer are left already, nobody is removed.
                    Running().CutTo(Running().Prizes.Count + 1);
                    break;
                // Has to stand before the plain "end", which would otherwise take a poker
                // tournament the player has nothing to do with.
                case "end" when own == null && casinoRuns.Count > 0:
                    casinoRuns.ForEach(series => series.Finish());
                    break;
                case "end":
                    Running().CutTo(1);
                    break;
                default:
                    throw new FormatException("there is no such step");
            }

            // Looked up only by the steps that need it, so "start" works while nothing is running.
            Tournament Running() => own ?? running.LastOrDefault() ?? throw new InvalidOperationException("no tournament is running");
        });

    // The one that the player waits for, or else the next one with a starting time.
    private static Tournament NextFor(Programme programme, Account player) =>
        programme.All.Where(tournament => tournament.IsWaiting && (tournament.Plan.IsScheduled || tournament.Players.Contains(player)))
            .OrderByDescending(tournament => tournament.Players.Contains(player)).ThenBy(tournament => tournament.Start).FirstOrDefault()
        ?? throw new InvalidOperationException("no tournament is waiting");
}
