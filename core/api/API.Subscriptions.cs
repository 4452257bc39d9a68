namespace core.api;

// The lists and details that the server keeps up to date while a lobby shows them.
public sealed partial class API
{
    /// <summary>The manager whose list is subscribed, whether or not the server has answered yet; empty for none.</summary>
    public string scbd_list { get; private set; } = "";

    /// <summary>The tournament whose details are subscribed; empty for none.</summary>
    public string scbd_info { get; set; } = "";

    /// <summary>The manager named in the last <see cref="subscribeInfo"/>.</summary>
    public string scbd_info_mgr { get; private set; } = "";

    /// <summary>
    /// Subscribes a manager's list of tables or tournaments, after dropping what was subscribed before.
    /// </summary>
    public void subscribeList(string mgr)
    {
        unsubscribeInfo();
        unsubscribeList();
        SetList(mgr, true);
    }

    /// <summary>Subscribes the details of one table or tournament.</summary>
    public void subscribeInfo(string mgr, string iname)
    {
        scbd_info_mgr = mgr;
        if (mgr == GameManager.TOURNAMENT) callM(MethodName.SubscribeTournamentInfo, [iname]);
        else callM(MethodName.SubscribeGameInfo, [true, iname], mgr);
    }

    public void unsubscribeList()
    {
        if (scbd_list != "") SetList(scbd_list, false);
    }

    /// <summary>For a tournament. The details of a table end with the next list.</summary>
    public void unsubscribeInfo()
    {
        if (scbd_info != "") callM(MethodName.UnsubscribeTournamentInfo, [false, scbd_info]);
    }

    private void SetList(string mgr, bool state)
    {
        scbd_list = state ? mgr : "";
        if (mgr == GameManager.TOURNAMENT) callM(MethodName.SubscribeTournamentList, [state]);
        else callM(MethodName.SubscribeGameList, [state], mgr);
    }
}
