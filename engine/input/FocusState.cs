namespace engine.input;

/// <summary>Which object of an app hears the keyboard.</summary>
internal sealed class FocusState
{
    public Node? Node { get; set; }
    public bool ByKeys { get; set; }

    /// <summary>The Enter key has ended the typing in this one, and the player has done nothing since.</summary>
    public Node? Finished { get; set; }

    public List<FocusScope> Scopes { get; } = [];

    /// <summary>The frame in which the last scope went.</summary>
    public long RaisedIn { get; set; } = -1;
}
