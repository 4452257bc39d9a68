namespace client.games.casino.roulette.board;

// The chips on the cloth. A place's chips are its children.
public sealed partial class RouletteBet
{
    private const float FirstChip = 0.005f, Narrow = 0.7f;

    // Where the two zeros meet, the places lie too close for whole chips.
    private static readonly string[] crowded = ["z1_4_US", "z1_7_US", "z1_8_US", "z1_9_US"];

    private readonly Dictionary<Node, double> bets = [];
    private readonly ChipSet chips = new();

    /// <summary>The place of a position on the cloth that is laid.</summary>
    public Node? PlaceOf(string position) =>
        (wheelState == WheelState.US ? USBetPlaces.Find(position + American) : EUBetPlaces.Find(position)) ?? BetPlaces.Find(position);

    /// <summary>Shows what the server holds for a position, and ends the wait for it.</summary>
    public void UpdateBet(string position, double value)
    {
        Log.Plain($"updatebet {position}: {value}");
        if (PlaceOf(position) is { } place)
        {
            bets[place] = Math.Max(value, 0);
            if (value > 0) RefreshBets(place);
            else ClearBet(place, false);
        }
        if (value > 0) AddUnlockBetSound();
        betLocked = false;
    }

    public void AddUnlockBetSound()
    {
        if (betLocked) audio.PlayOnce(AddBetSound);
        betLocked = false;
    }

    /// <summary>Stacks a place's bet, the largest chips lowest. What is left below the smallest chip is one more of those.</summary>
    public void RefreshBets(Node place)
    {
        TakeChips(place);
        var width = crowded.Contains(place.Name) ? Narrow : 1;
        Stack(chips.NewShadow());
        var height = FirstChip;
        for (var left = bets[place]; left > 0; height += ChipSet.Thickness)
        {
            var index = Math.Max(0, Array.FindLastIndex(betValues, value => value <= left));
            Stack(chips.NewChip(index)).Position = Vector3.UnitY * height;
            left -= betValues[index];
        }

        Node Stack(Node piece)
        {
            piece.Scale = new Vector3(width, 1, width);
            piece.SetParent(place);
            return piece;
        }
    }

    /// <summary>Once the wheel turns, the chips stay.</summary>
    public void ClearBet(Node place, bool playSound)
    {
        if (!IsOpen) return;
        bets[place] = 0;
        TakeChips(place);
        if (playSound) audio.PlayOnce(ClearBetSound);
    }

    public void ClearBets(bool playSound)
    {
        foreach (var place in bets.Keys) TakeChips(place);
        bets.Clear();
        if (playSound) audio.PlayOnce(ClearBetsSound);
    }

    public void RefreshAllBets()
    {
        foreach (var position in Game.bet_positions) UpdateBet(position, Game.get_bet(position));
    }

    private static void TakeChips(Node place)
    {
        foreach (var piece in place.Children.ToArray()) piece.Destroy();
    }
}
