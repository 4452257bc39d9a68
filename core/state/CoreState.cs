using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.net.deebug;
using core.net.socket;
using core.runtime.assets;
using core.state.alerts;
using core.state.catalogue;
using core.tours;

namespace core.state;

/// <summary>Everything in the core that lives for the process.</summary>
public static class CoreState
{
    /// <summary>
    /// Puts it all back to where a new process begins. Tests start with it; the game itself never needs it.
    /// </summary>
    public static void Reset()
    {
        CoreClock.Provider = TimeProvider.System;
        Callback.resetAll();
        CoreLog.resetAll();
        Assets.resetAll();
        GameServerProtocol.resetAll();
        JsExtSocket.resetAll();
        DeeBug.resetAll();
        core.net.Message.resetAll();
        API.resetAll();
        MessageProc.resetAll();
        Alert.resetAll();
        Localization.resetAll();
        Global.resetAll();
        GameManager.resetAll();
        GameAsset.resetAll();
        Player.resetAll();
        GameCore.resetModules();
        TexasHoldem.resetAll();
        Roulette.resetAll();
        HoldemTourList.resetAll();
        CasinoTourList.resetAll();
    }
}
