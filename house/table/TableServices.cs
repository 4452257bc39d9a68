using house.accounts;
using house.runtime;

namespace house.table;

/// <summary>What every table borrows from the house.</summary>
/// <param name="Picture">The address of a player's picture.</param>
/// <param name="Log">Takes a line for the operator.</param>
public sealed record TableServices(Scheduler Scheduler, RandomSource RandomSource, Func<Account, string> Picture, Action<string> Log);
