using core.api;
using core.models;
using core.state;

namespace client.games.casino;

/// <summary>How the views of a machine speak to it.</summary>
internal static class MachineRequests
{
    /// <summary>A machine that is gone already needs no answer, so nothing is sent then.</summary>
    public static void Ask(this GameCore machine, MethodName method, params object?[] parameters)
    {
        if (GameManager.getGameCoreByIname(machine.iname) == machine)
            ConnectionManager.Instance.Protocol.api.callMethod(method, parameters, machine.iname);
    }
}
