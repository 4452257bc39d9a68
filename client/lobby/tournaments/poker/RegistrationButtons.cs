using core.tours;

namespace client.lobby.tournaments.poker;

/// <summary>The way into a tournament or out of it; where there is none, its state.</summary>
public sealed class RegistrationButtons : Component
{
    private string iname = "";

    public Button RegisterButton = null!, UnregisterButton = null!;
    public Label StatusText = null!;

    /// <summary>Without a tournament nothing is shown.</summary>
    public void Put(TourListItemObj? tour)
    {
        iname = tour?.iname ?? "";
        RegisterButton.Show(tour is { state: HoldemTourState.REGISTERING, player_registered: false });
        UnregisterButton.Show(tour is { state: HoldemTourState.REGISTERING, player_registered: true });
        StatusText.Node.Parent!.Show(tour is { state: not HoldemTourState.REGISTERING });
        if (tour == null) return;
        StatusText.Text = TourTexts.Of(tour.state.getTag());
        StatusText.Color = Look.Legible(ExtensionMethods.FromHex(tour.state switch
        {
            HoldemTourState.ANNOUNCED => "1F5488FF",
            HoldemTourState.COMPLETED => "8C8C8CFF",
            HoldemTourState.PLAYING => "F17D00FF",
            _ => "3B8820FF",
        }));
    }

    protected override void Build() => Compose(
        RegisterButton = Kit.BrassButton("", () => HoldemTournamentHelper.Register(iname, by: RegisterButton))
            .Icon("icons/edit").Key("lobby", "BTN_REGISTER").Stretch(),
        UnregisterButton = Kit.WineButton("", AskToUnregister)
            .Icon("icons/exit").Key("lobby", "BTN_UNREGISTER").Stretch(),
        Kit.Well(StatusText = Kit.Strong()).Stretch());

    // The button comes under the hand of somebody who has registered over a slow line, and may still be clicking.
    private void AskToUnregister()
    {
        var (tournament, leave, stay) = (iname, Localized.Get("lobby", "BTN_UNREGISTER"), Localized.Get("menu", "BTN_STAY"));
        var question = WindowManager.Instance.PromptYesNo(Localized.Get("lobby", "PROMPT_UNREGISTER"), leave, stay, () =>
            HoldemTournamentHelper.Unregister(tournament, by: UnregisterButton));
        // When the tournament begins, its table comes in front.
        WindowManager.Instance.WaitFor(() => !UnregisterButton.IsLive, () => WindowManager.Instance.Withdraw(question));
    }
}
