using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.roulette.board;
using client.games.casino.slots;
using client.games.casino.videopoker;
using client.games.poker;
using client.games.poker.actions;
using client.lobby.tables;
using core.models.casino;
using core.models.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>What a control has promised whoever pressed it.</summary>
/// <param name="Folds">It may give the hand up.</param>
/// <param name="Chips">It stakes or brings no more than this; none for nothing.</param>
/// <param name="IsAhead">It is for the turn that comes.</param>
/// <param name="IsLit">It has been chosen, and pressing it takes that back.</param>
internal sealed record Promised(string Table, string Says, string? Hand = null, TableState? Stage = null,
    bool Folds = false, double? Chips = null, bool IsAhead = false, bool IsLit = false)
{
    public const string Blind = "Pay the blind";

    public double At { get; init; }

    /// <summary>It was taken back then.</summary>
    public double EndsAt { get; set; } = double.PositiveInfinity;

    public bool IsAtMachine => Hand == null && Table != "";

    /// <summary>It was for that table, and at poker for that hand and that stage of it.</summary>
    public bool Covers(Done done) => (Table == done.Table || done.Table == "") && (done.Hand == null || Hand == done.Hand)
        && (done.Stage == TableState.IDLE || Stage == done.Stage);

    /// <summary>Everything that promises something now, as it is seen.</summary>
    public static Dictionary<Node, Promised> Now() => Manager.CurrentWindow switch
    {
        PokerGameWindow { ControlPanel: { } panel } when PokerGameWindow.game is { } table => AtPoker(panel, table),
        BuyInWindow { SendButton: { Text.Text: var says } button } => new() { [button.Node] = new("", says, Chips: Read(says)) },
        SlotGameWindow { controls: { } controls } when SlotGameWindow.game is { } slot =>
            new() { [controls.SpinButton.Node] = new(slot.iname!, "Spin for " + controls.TotalBetText.Text, Chips: Read(controls.TotalBetText.Text)) },
        VideoPokerGameWindow machine when VideoPokerGameWindow.game is { } hand =>
            new() { [machine.DealButton.Node] = new(hand.iname!, "Deal for " + machine.BetText.Text, Chips: Read(machine.BetText.Text)) },
        RouletteGameWindow when CameraController.game is { } wheel && RouletteBet.instance is { } board => AtRoulette(board, wheel),
        PokerLobbyWindow lobby => new() { [lobby.ChooseRandomButton.Node] = new("", "Any seat", Chips: double.PositiveInfinity) },
        _ => [],
    };

    public override string ToString() => $"'{Says}' at {At:0.0} s in {Table} {Hand} {Stage}";

    /// <summary>The sum in a text, as exactly as it is written there.</summary>
    public static double Read(string text)
    {
        var digits = string.Concat(text.Where(letter => char.IsAsciiDigit(letter) || letter == '.'));
        var scale = text.TrimEnd() switch { [.., 'K'] => 1e3, [.., 'M'] => 1e6, [.., 'B'] => 1e9, _ => 1 };
        // Of a shortened sum the rest is cut.
        return Values.Number(digits) is var sum and > 0 ? sum * scale + (scale > 1 ? scale / 10 : 0.01) : 0;
    }

    // A chip goes where the pointer is.
    private static Dictionary<Node, Promised> AtRoulette(RouletteBet board, Roulette wheel)
    {
        var all = new Dictionary<Node, Promised>();
        if (board.PlaceAt(Pointer.Position) is { } place && RouletteBet.PositionOf(place) is var position)
            all[board.BetClickAreaButton.Node] = new(wheel.iname!, "A chip on " + position, Chips: board.PriceOf(position));
        if (Scenes.All<Button>().FirstOrDefault(button => button.Node.Name == "Rebet") is { } again)
            all[again.Node] = new(wheel.iname!, "Repeat", Chips: double.PositiveInfinity);
        return all;
    }

    private static Dictionary<Node, Promised> AtPoker(PokerControlPanelComponent panel, TexasHoldem table)
    {
        var all = new Dictionary<Node, Promised>();
        var atTable = new Promised(table.iname!, "", table.round_id, table.state);
        foreach (var button in Scenes.All<BetButton>())
        {
            var sum = Read(button.Line.Text);
            var promised = button.Node.Name switch
            {
                "FoldButton" => atTable with { Folds = true },
                "CheckCallButton" => atTable with { Chips = sum },
                // Without a sum it only asks how much.
                "RaiseButton" => atTable with { Chips = sum > 0 ? sum : null },
                "PreFoldButton" => atTable with { IsAhead = true, Folds = true },
                "PreCheckButton" => atTable with { IsAhead = true, Chips = 0 },
                "PreCheckFoldButton" => atTable with { IsAhead = true, Folds = true, Chips = 0 },
                "PreCallButton" => atTable with { IsAhead = true, Chips = sum },
                "PreCallAnyButton" => atTable with { IsAhead = true, Chips = double.PositiveInfinity },
                _ => null,
            };
            if (promised != null) all[button.Node] = promised with { Says = $"{(button.Word.Node.Active ? button.Word.Text : "")} {button.Line.Text}".Trim(), IsLit = button.Highlight.ActiveInScene };
        }
        all[panel.AllInButton.Node] = atTable with { Says = "All in", Chips = table.self_chips };
        all[panel.PostBlindButton.Node] = atTable with { Says = Blind, Chips = table.bblind + table.sblind };
        return all;
    }
}
