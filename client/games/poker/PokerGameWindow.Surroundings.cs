namespace client.games.poker;

// What surrounds the table: menu, background, buy-in, tournament overlays, kicking.
public sealed partial class PokerGameWindow
{
    public void ShowMenu() { }

    public void HideMenu() { }

    public void HideKickPanel() => ShowMenu();

    public void ApplyBackgroundImage() { }

    /// <summary>Chooses the picture of the table, and pulls the table as wide as the screen is.</summary>
    public void ApplyBackground()
    {
        ApplyBackgroundImage();
        Spread(1 + (Screen.Width / (float)Screen.Height - 1.3333334f) / 0.44444442f * 0.224787f);
    }

    public void OnBuyInRange(Message? message) { }

    public void OnRebuy(Message? message = null) { }

    public void TournamentOverlays() { }

    public void OnTourFellOut(Message message) => TournamentOverlays();

    public void OnPlayerKicked(Message message) => UpdatePlayer(Chair(message), false);
}
