namespace tests.client.doors.connection;

/// <summary>A click whose request is on its way for seconds, while somebody else's news come and the player grows impatient.</summary>
internal static class SlowLine
{
    /// <summary>Does something that asks the house for a deed, of which the house doesn't hear yet.</summary>
    /// <param name="isMeant">Picks the deed; otherwise it is the first.</param>
    /// <returns>The deed; null when nothing was asked for, and nothing is held.</returns>
    public static string? Hold(HeadlessGame client, Action act, Func<string, bool>? isMeant = null) =>
        Deeds.Catch(client, act, wire => wire.HoldsRequests = true, isMeant);

    public static void Release(HeadlessGame client)
    {
        client.Wire!.HoldsRequests = false;
        client.Pass(0);
    }

    /// <summary>What is wrong, in words, while the house has yet to hear of a deed and the player clicks once more.</summary>
    public static List<string> FaultsOf(HeadlessGame client, Node control, string deed, double pause)
    {
        var faults = new List<string>();
        var waits = WindowManager.Instance.LoadingPanel.Active;
        if (OthersNews.EndTheWait(client, deed)) faults.Add("somebody else's news are taken for the answer");
        client.Look(pause);
        if (waits && LoginController.IsLoggedIn && !WindowManager.Instance.LoadingPanel.Active) faults.Add("the sign for waiting goes before the answer comes");
        // Whoever is elsewhere by now, or has another button there, clicks on what is there.
        if (control.ActiveInScene && (HitTest.At(Pointer.Position)?.Above<Button>()?.Node ?? control) == control)
            faults.AddRange(AskedBy(client, ClickAgain).Select(other => $"a second click asks for {other}"));
        return faults;
    }

    /// <summary>The deeds that a click asks for, without those that can be asked for twice without harm.</summary>
    public static List<string> AskedBy(HeadlessGame client, Action click)
    {
        using var deeds = new Deeds();
        click();
        client.Look(0.25);
        return deeds.All.FindAll(Deeds.AddsUp);
    }

    /// <summary>The pointer has stayed where it was.</summary>
    public static void ClickAgain()
    {
        App.Current.Input.Press();
        App.Current.Input.Release();
    }
}
