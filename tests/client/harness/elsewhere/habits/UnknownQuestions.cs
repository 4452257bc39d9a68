using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>The casino doesn't know some of what a game asks after the login, and doesn't say which.</summary>
internal sealed class UnknownQuestions : Habit
{
    private static readonly string[] unknown =
        ["LIST_PERSONAL_DEPOSIT_BONUSES", "GET_DEPOSIT_BONUS", "GET_MISSING_LOGIN_PROVIDERS", "LIST_COUNTRIES_ZONG", "GET_DBCFG_VALUES", "GET_PLAYERS_N"];

    public override Said? Answer(Guest guest, Said request) => request.Is(unknown) ? new("core", "UNPROCESSED_COMMAND", []) : null;
}
