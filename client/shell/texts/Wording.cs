namespace client.shell.texts;

/// <summary>A text that may be read much later, and in another language by then: it is written each time it is asked for.</summary>
/// <example><code>Localized.Later("notifications", "REQUEST_CREATED", new LParams { ["name"] = name })</code></example>
public readonly struct Wording(Func<string> write)
{
    public string Text => write?.Invoke() ?? "";

    /// <summary>What a player has written, and other texts that no language changes.</summary>
    public static implicit operator Wording(string text) => new(() => text);
}
