namespace house.games;

/// <summary>Someone who looks at a table, seated or not.</summary>
public interface IWatcher
{
    Account Account { get; }

    void Send(string text);
}
