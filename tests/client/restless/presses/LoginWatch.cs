using client.social.profile;
using core.net;

namespace tests.client.restless.presses;

/// <summary>Watches that nobody has to log in anew because the line was away for a moment.</summary>
internal sealed class LoginWatch : IDisposable
{
    // In seconds. The game looks for its way back for a minute, and gives up one on which an answer takes five.
    private const double Moment = 50, LongestAnswer = 2, LongestSilence = 5, LongestFarewell = 45;

    private readonly Watchdog dog;
    private readonly SteppedWire wire;
    private double hereAt = double.NegativeInfinity, sentAwayAt = double.NegativeInfinity;

    // The game has asked for its lost session, and since then the line itself keeps the answer back.
    private double heldBackSince;

    public LoginWatch(Watchdog dog, SteppedWire wire)
    {
        (this.dog, this.wire) = (dog, wire);
        dog.Passed += Look;
        dog.Noted += OnNote;
        Pointer.Clicked.Add(OnClick);
    }

    public void Dispose()
    {
        dog.Passed -= Look;
        dog.Noted -= OnNote;
        Pointer.Clicked.Remove(OnClick);
    }

    private void OnNote(string line)
    {
        if (line.Contains("operator: disconnect") || line.Contains("operator: kick")) sentAwayAt = dog.Now;
    }

    private void OnClick(Node target)
    {
        // Whoever wants to log out may take long to say yes.
        if (Sight.Manager.CurrentWindow is ProfileWindow profile && (target == profile.ButtonLogout.Node || target.Name == "YesNoPromptButton1"))
            sentAwayAt = dog.Now;
    }

    private void Look()
    {
        if (wire.Lag.TotalSeconds > LongestAnswer) sentAwayAt = dog.Now;
        if (LoginController.IsLoggedIn && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle) hereAt = dog.Now;
        else if (Sight.Current == WindowID.Login && dog.Now - hereAt < Moment)
        {
            if (dog.Now - sentAwayAt > LongestFarewell && dog.Now - heldBackSince < LongestSilence)
                dog.Fault("Led to the login though the line was away for a moment only");
            hereAt = double.NegativeInfinity;
        }
        var isAsking = ConnectionManager.Instance is { Status: ConnectionManager.ReconnectStatus.Reconnecting, Protocol.state: State.HANDSHAKE };
        if (!isAsking || !wire.HoldsBack) heldBackSince = dog.Now;
    }
}
