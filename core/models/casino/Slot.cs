namespace core.models.casino;

/// <summary>One slot machine: its reels and lines, the player's choice of both, and the last spin.</summary>
public sealed partial class Slot() : CasinoGame<SlotServerState, SlotClientState>(SlotClientState.VIEW_STATE_BUYIN)
{
    private int highlighted;

    public uint reels;
    public uint bet_lines_n;

    /// <summary>The cells each line runs through, one for each reel, counted row by row from 0.</summary>
    public List<List<uint>> bet_line_pos_matrix = [];

    /// <summary>The bets for one line, ascending.</summary>
    public List<double> bets = [];
    public int selected_bet_idx;

    /// <summary>How many lines are played.</summary>
    public uint selected_line;

    /// <summary>The bet and the lines that the house was told last, as far as it may still know them.</summary>
    public (int Bet, uint Lines) asked;

    /// <summary>What the last spin shows, row by row.</summary>
    public List<List<string>> symbols = [];
    public uint width;
    public uint height;
    public double won;
    public List<WinLine> win_lines = [];
    public bool lines_inited;

    /// <summary>The machine went on while the connection was lost.</summary>
    public bool rejoined;
    public double soft_minbet = 10;

    /// <summary>The bet for one line; 0 while the machine has told none.</summary>
    public double selected_bet => BetAt(selected_bet_idx);

    public double total_bet => selected_bet * selected_line;

    /// <summary>The winning line that is highlighted now.</summary>
    public uint blinking_win_line => (uint)highlighted;

    public override double SmallestBet => BetAt(0);

    public override bool wants_chips => view_state is SlotClientState.VIEW_STATE_BUYIN or SlotClientState.VIEW_STATE_REBUY;

    /// <summary>Highlights the next winning line, and after the last one the first again.</summary>
    public uint blinkingLineNext()
    {
        highlighted = highlighted + 1 < win_lines.Count ? highlighted + 1 : 0;
        return blinking_win_line;
    }

    public override void newRound()
    {
        quit_requested = false;
        state = SlotServerState.STATE_BET;
        view_state = SlotClientState.VIEW_STATE_BET;
        onViewStateChange();
    }

    /// <summary>The place of a cell on a grid of that width.</summary>
    public static Point posToPoint(int pos, int w) => new(pos % w + 1, pos / w + 1);

    public List<Point> getBetLineCoords(int idx) =>
        bet_line_pos_matrix[idx].ConvertAll(cell => posToPoint((int)cell, bet_line_pos_matrix[0].Count));

    public string getSymbolByCoords(int x, int y) => symbols[y - 1][x - 1];

    public void clearWinnings()
    {
        won = 0;
        highlighted = 0;
        win_lines = [];
    }

    public void onWinnings()
    {
        highlighted = 0;
        Raise(SlotCallbacks.WINNINGS);
    }

    public void onBetChange() => Raise(SlotCallbacks.SELECTED_BET_CHANGE);

    public void onLineChange() => Raise(SlotCallbacks.SELECTED_LINE_CHANGE);

    public override void onViewStateChange() => Raise(SlotCallbacks.VIEW_STATE_CHANGE);

    public override void onTourRankChange() => Raise(SlotCallbacks.TOUR_RANK_CHANGE);

    private double BetAt(int idx) => idx >= 0 && idx < bets.Count ? bets[idx] : 0;

    private void Raise(SlotCallbacks type) => Callback.dispatch(this, type, null);
}
