using core.api;
using core.state.shop;

namespace client.shop.points;

/// <summary>
/// Buys articles for bonus points, one after the other: so the points tell of each whether it was bought, should its answer be lost.
/// One press orders them all, and holds while the session does, wherever the player is by then.
/// </summary>
internal sealed class CartPurchase(IEnumerable<StockItem> articles, Action<CartPurchase> ended)
{
    private readonly Queue<StockItem> left = new(articles);

    public List<StockItem> Bought { get; } = [];

    /// <summary>The shop didn't sell everything.</summary>
    public bool IsCut { get; private set; }

    /// <summary>These didn't get through, and cost nothing.</summary>
    public IEnumerable<string> Left => left.Select(article => article.name);

    public void Go()
    {
        if (!left.TryPeek(out var article))
        {
            ended(this);
            return;
        }
        Requests.Ask(MethodName.BuyXpGift, [article.name], words: refusal => refusal.IsUnanswered ? null : "",
            onAnswer: _ =>
            {
                Bought.Add(left.Dequeue());
                // The house tells what this one has cost and brought before it answers the next question.
                Requests.Ask(MethodName.GetBalance, words: Requests.Silence, isDone: () => true, onAnswer: _ => Go(), onRefusal: _ => ended(this));
            },
            onRefusal: refusal =>
            {
                if (refusal.Outcome != Outcome.Undone) left.Dequeue();
                if (refusal.IsUnanswered)
                {
                    ended(this);
                    return;
                }
                IsCut = true;
                Go();
            });
    }
}
