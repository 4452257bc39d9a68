/*
 * Walks through the slot machines and their tournaments, video poker and roulette, and ends with
 * the overview of open games. Orders to the house fix the next reels, cards or number, so that the
 * pictures show a win. After each click the code waits on the client's own game state, because the
 * result comes from the house with a delay. Both methods end at the game chooser, where the next
 * category can be picked.
 */
using client.games.casino.roulette;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.multitable;
using client.ui.windows;
using core.models.casino;
using static tests.play.doors.Walker;

namespace tests.play.doors;

// The games against the house, and the overview of them.
internal sealed partial class Walk
{
    private void Machines()
    {
        Category("SLOT", "lobby-slots");
        Tile("SLOT*", WindowID.CasinoTour, "slot-tournaments");
        me.Click("RegisterButton");
        me.Open("DetailsButton", WindowID.CasinoTourInfo, "slot-tournament");
        LookAtTabs("slot-tournament");
        me.Escape(WindowID.CasinoTour);
        me.Back(WindowID.GameChooser);

        Tile("SLOT_VANTOR_JP_NIGHT_GARDEN", WindowID.BuyIn, "slot-buy-in");
        me.Open("SendButton", WindowID.SlotGame);
        var controls = SlotGameWindow.Instance!.controls;
        // The order must reach the house before the click that spins the reels.
        game.House.Do("reels b w b b k");
        me.Click(controls.SpinButton);
        // The win may be known before the button is usable again, so both are awaited before the
        // picture.
        me.Until(() => SlotGameWindow.game!.win_lines.Count > 0 && controls.SpinButton.Interactable, "the reels' win");
        me.Look("slot-win");
        me.Click(controls.PayTableButton);
        me.Look("slot-pays");
        me.Click("NextPage");
        me.Look("slot-pays-more");
        GameMenu(Text("menu", "BACK_GAME_CHOOSER"), WindowID.GameChooser);

        Category("VIDEOPOKER", "lobby-video-poker");
        Tile("VPOKER_JACKS", WindowID.BuyIn);
        me.Open("SendButton", WindowID.VideoPokerGame, "video-poker");
        var window = VideoPokerGameWindow.instance!;
        var machine = VideoPokerGameWindow.game!;
        // Seven cards are named because five are dealt and two drawn. The first three are held
        // below, and 1b and 05 replace 19 and 0c.
        game.House.Do("next cards 0b 2b 3b 19 0c 1b 05");
        me.Click(window.DealButton);
        // One button both deals and draws, so the second click has to wait until the machine is in
        // its hold state and the button is usable.
        me.Until(() => machine.state == VideoPokerServerState.STATE_HOLD && window.DealButton.Interactable, "five cards");
        foreach (var card in window.Cards[..3]) me.Click(card.Place);
        me.Look("video-poker-hold");
        me.Click(window.DealButton);
        me.Until(() => machine.won > 0, "four jacks");
        me.Pause(1.5);
        me.Look("video-poker-win");
        GameMenu(Text("menu", "BACK_GAME_CHOOSER"), WindowID.GameChooser);
    }

    private void Roulette()
    {
        Category("ROULETTE_CATEGORY", "lobby-roulette");
        Tile("ROULETTE", WindowID.RouletteChooser, "roulette-stakes");
        me.Open("Stake10", WindowID.BuyIn, "roulette-buy-in");
        me.Open("SendButton", WindowID.RouletteGame);
        var view = CameraController.Instance;
        // The chip's pixel is worked out through this camera, so the camera must have come to rest
        // first.
        me.Until(() => view is { IsLive: true, state: CameraController.GameState.Bet, inAnimation: false }, "the cloth");
        game.House.Do("number 17");
        me.Click("Chip1");
        // The time for bets may be over before the pointer is there, and the wheel turns without a word.
        me.Until(() =>
        {
            // Clicks again about every half second until the game itself reports a bet on the
            // place, since a click alone doesn't prove that the chip lies there.
            if (view.state == CameraController.GameState.Bet) game.Click(view.cam.ToScreen(view.Board.PlaceOf("z12_4")!.WorldPosition).AsVector2());
            me.Pause(0.5);
            return CameraController.game!.get_bet("z12_4") > 0;
        }, "the chip on 17");
        me.Look("roulette-bet");
        // Once betting is over the wheel turns by itself, and there is nothing left to start.
        if (view.state == CameraController.GameState.Bet) game.Click("SpinButton");
        me.Until(() => view.WinPopup.YouWon.ActiveInScene, "the ball's fall");
        me.Look("roulette-win");

        me.Open("MultiTableButton", WindowID.MultiTable, "all-games");
        // Counts on three open games: the slot and the video poker that Machines left through the
        // menu, and this roulette. After the first click fewer than 3 must remain, then fewer than
        // 2, then none.
        for (var open = 3; open > 0; open--)
        {
            me.Click("CloseButton");
            me.Until(() => MultiTable.Instance.EntryCount < open, "one game less");
        }
        me.Until(() => Current != WindowID.MultiTable, "the end of the overview");
        // Closing the last game may lead to the roulette stakes, which are one step short of the
        // game chooser.
        if (Current == WindowID.RouletteChooser) me.Back(WindowID.GameChooser);
        me.Arrive(WindowID.GameChooser);
    }
}
