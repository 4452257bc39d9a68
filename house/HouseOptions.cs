using System.Net.Sockets;

namespace house;

/// <summary>
/// How a house is started. The defaults suit a test: free ports, keys in memory, nothing kept on disk.
/// </summary>
public sealed record HouseOptions
{
    /// <summary>The web service's port; 0 takes a free one.</summary>
    public int WebPort { get; init; }

    /// <summary>Bound already, for whoever has to know the web service's address before the house is open. It goes before the port.</summary>
    public Socket? WebDoor { get; init; }

    /// <summary>The game server's ports, in the order clients try them; 0 takes a free one.</summary>
    public IReadOnlyList<int> GamePorts { get; init; } = [0, 0];

    /// <summary>Makes every deal repeatable; without one the cards come from the secure generator.</summary>
    public int? Seed { get; init; }

    /// <summary>Where accounts are kept as JSON; without one they last as long as the house.</summary>
    public string? AccountsFile { get; init; }

    /// <summary>Where the RSA keys are kept; without one they are made once for the whole process.</summary>
    public string? KeysFolder { get; init; }

    /// <summary>Where bug reports are put; without one the house has no tracker.</summary>
    public string? TicketsFolder { get; init; }

    /// <summary>The tracker's port; 0 takes a free one.</summary>
    public int TrackerPort { get; init; }

    /// <summary>How many bots play in the house.</summary>
    public int Bots { get; init; } = 70;

    /// <summary>
    /// Opens the accounts "player" (Player1, VIP) and "guest" (Guest1, short of
    /// chips), whose passwords everybody knows.
    /// </summary>
    public bool TrialAccounts { get; init; }

    /// <summary>
    /// The practice store signs receipts for whoever asks. A house that several people
    /// share has none, or each could have chips without end.
    /// </summary>
    public bool HasStore { get; init; } = true;

    /// <summary>
    /// Now and then the house gives somebody a present, and the regulars give gifts.
    /// A test that counts chips wants neither.
    /// </summary>
    public bool GivesPresents { get; init; }

    /// <summary>Hears, on any thread, what the player has to be told.</summary>
    public Action<Trouble>? Warn { get; init; }

    /// <summary>The house's only source of time. A test hands in one that it drives itself.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Lets a test play at a casino that words its messages in another way.</summary>
    public IInterpreter? Interpreter { get; init; }

    /// <summary>Where the house writes what happens; nowhere when null.</summary>
    public TextWriter? Log { get; init; }
}
