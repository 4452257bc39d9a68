namespace tests.client.shell;

public sealed class SubscriptionsTests
{
    private readonly List<string> heard = [];

    [Fact]
    public void A_private_method_and_a_lambda_hear_an_event_once_until_they_are_cleared()
    {
        var subscriptions = new Subscriptions();
        for (var returns = 0; returns < 2; returns++) Listen();
        Callback.dispatch(this, "NEWS");
        Assert.Equal(["method", "lambda"], heard);

        subscriptions.Clear();
        Callback.dispatch(this, "NEWS");
        Assert.Equal(2, heard.Count);

        void Listen()
        {
            subscriptions.Add(this, "NEWS", OnNews);
            subscriptions.Add(this, "NEWS", _ => heard.Add("lambda"));
        }
    }

    private void OnNews(Message message) => heard.Add("method");
}
