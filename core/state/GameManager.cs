using core.runtime;

namespace core.state;

/// <summary>The games the player has open, by instance name, in the order they were opened.</summary>
public static partial class GameManager
{
    // The registry follows as soon as the tables' models are here.
    public static void updatePlayerColorNote(string id, CoreObject note) => throw new NotImplementedException();

    public static double totalGameBalance() => throw new NotImplementedException();

    public static string getManagerFromIname(string? iname) => throw new NotImplementedException();
}
