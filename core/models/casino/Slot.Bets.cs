using core.runtime.utils;

namespace core.models.casino;

// How the player chooses a bet and a number of lines, never more than the chips at the machine can pay.
public sealed partial class Slot
{
    private const int SpinsToLast = 100;

    public bool betPlus()
    {
        if (selected_bet_idx + 1 >= bets.Count || !CanPay(selected_bet_idx + 1, selected_line)) return false;
        selected_bet_idx++;
        onBetChange();
        return true;
    }

    public bool betMinus()
    {
        if (selected_bet_idx < 1) return false;
        selected_bet_idx--;
        onBetChange();
        return true;
    }

    public bool linePlus()
    {
        if (selected_line >= bet_lines_n || !CanPay(selected_bet_idx, selected_line + 1)) return false;
        selected_line++;
        onLineChange();
        return true;
    }

    public bool lineMinus()
    {
        if (selected_line < 2) return false;
        selected_line--;
        onLineChange();
        return true;
    }

    /// <summary>As many lines as the chips can pay at the chosen bet.</summary>
    public bool selectMaxLines()
    {
        var before = selected_line;
        selected_line = bet_lines_n;
        while (selected_line > 0 && !CanPay(selected_bet_idx, selected_line)) selected_line--;
        if (selected_line == before) return false;
        onLineChange();
        return true;
    }

    /// <summary>The highest bet that the chips can pay on the chosen lines; from the very highest, the lowest.</summary>
    public bool selectMaxBet()
    {
        var before = selected_bet_idx;
        selected_bet_idx = before == bets.Count - 1 ? 0 : Math.Max(bets.Count - 1, 0);
        while (selected_bet_idx > 0 && !CanPay(selected_bet_idx, selected_line)) selected_bet_idx--;
        if (selected_bet_idx == before) return false;
        onBetChange();
        return true;
    }

    /// <summary>First as many lines as possible, then the highest bet on them.</summary>
    public bool betMax()
    {
        var (bet, lines) = (selected_bet_idx, selected_line);
        selected_bet_idx = 0;
        selectMaxLines();
        selectMaxBet();
        if (selected_bet_idx != bet) onBetChange();
        if (selected_line != lines) onLineChange();
        return selected_bet_idx != bet || selected_line != lines;
    }

    /// <summary>The step of exactly that bet; -1 without one.</summary>
    [Given]
    public int getBetIdxByValue(double bet)
    {
        var text = FloatUtils.toFixed(bet, 2);
        return bets.FindIndex(step => FloatUtils.toFixed(step, 2) == text);
    }

    /// <summary>The step nearest to a bet, half-way the lower one.</summary>
    [Given]
    public int getBetIdxByRange(double value)
    {
        if (bets.Count > 0 && value >= bets[^1]) return bets.Count - 1;
        for (var i = 0; i + 1 < bets.Count; i++)
        {
            if (value < bets[i] || value >= bets[i + 1]) continue;
            return value <= bets[i] + (bets[i + 1] - bets[i]) * 0.5 ? i : i + 1;
        }
        return 0;
    }

    /// <summary>Chooses a first bet: on all lines, low enough for some hundred spins, and never the highest.</summary>
    public void initLines()
    {
        var modest = self_chips / SpinsToLast / bet_lines_n;
        selected_line = bet_lines_n;
        selected_bet_idx = Math.Clamp(bets.FindLastIndex(bet => bet <= modest), 0, Math.Max(0, bets.Count - 2));
        choose();
    }

    /// <summary>Takes up what was played last, as far as the chips can still pay it.</summary>
    public void resumeLines(int lines)
    {
        selected_line = Math.Min(bet_lines_n, (uint)Math.Max(lines, 1));
        choose();
    }

    private void choose()
    {
        while (selected_bet_idx > 0 && !CanPay(selected_bet_idx, selected_line)) selected_bet_idx--;
        while (selected_line > 0 && !CanPay(selected_bet_idx, selected_line)) selected_line--;
        lines_inited = true;
        onBetChange();
        onLineChange();
    }

    private bool CanPay(int bet_idx, uint lines) => BetAt(bet_idx) * lines <= self_chips;
}
