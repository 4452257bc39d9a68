namespace core.net.socket;

/// <summary>The way to the scripts of a web page that hosts the game.</summary>
public interface IPageBridge
{
    /// <summary>Lets the page call back under a name, with a kind, a socket's id, data and a message.</summary>
    void Register(string name, Action<object?, object?, object?, object?> callback);

    /// <summary>Calls a function of one of the page's objects.</summary>
    void Call(string target, string function, params object?[] arguments);
}
