using client.games.buyin;
using core.state;
using house.accounts;
using house.games;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>The question for chips.</summary>
internal static class BuyInClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me)
    {
        if (Manager.CurrentWindow is not BuyInWindow question || GameManager.open_games.Find(BuyIns.IsAskedFor) is not { } about) yield break;
        foreach (var line in question.TermsText.Text.Split('\n'))
            if (Sentence.Read(line, "buychips", "BALANCE") is { } balance)
                yield return new("the balance beside the question for chips", balance["money"], me.Balance.Full());
        yield return new("the question for chips, own seat", true, casino.Games.GetValueOrDefault(about.iname!)?.SeatOf(me) != null);
    }
}
