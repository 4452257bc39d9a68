using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>Balance, points and VIP days come before the answer that has changed them.</summary>
internal sealed class BalanceFirst : Habit
{
    public override IEnumerable<Said> Tell(Guest guest, IReadOnlyList<Said> together) =>
        // After a login they are answers themselves.
        together.Any(said => said.Is("LIST_ACTIVE_GAMES_ACK")) ? together : together.OrderByDescending(IsOfAccount);

    private static bool IsOfAccount(Said said) => said.Is("GET_BALANCE_ACK", "GET_PLAYER_XP_ACK", "GET_SUBSCRIPTION_STATUS_ACK");
}
