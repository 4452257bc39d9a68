namespace client.games.casino.roulette.board;

// The chips on the cloth.
public sealed partial class RouletteBet
{
    private const float FirstChip = 0.005f, Narrow = 0.7f;

    // Seen from above, a straight pile looks like its topmost and smallest chip alone. So each chip lies a little further back than the one
    // below it, and the whole pile leans no further than this.
    private const float Step = 0.026f, FurthestLean = 0.065f;

    // Where the two zeros meet, the places lie too close for whole chips.
    private static readonly string[] crowded = ["z1_4_US", "z1_7_US", "z1_8_US", "z1_9_US"];

    // The amount and the chips on each place, by its name.
    private readonly Dictionary<string, double> bets = [];
    private readonly Dictionary<string, List<Node>> betsGo = [];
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
            bets[place.Name] = Math.Max(value, 0);
            if (value > 0) RefreshBets(place, place.Name);
            else ClearBet(place, playSound: betsGo.ContainsKey(place.Name));
        }
        if (value > 0) AddUnlockBetSound();
        betLocked = false;
    }

    public void AddUnlockBetSound()
    {
        if (betLocked) audio.PlayOnce(AddBetSound);
        betLocked = false;
    }

    /// <summary>
    /// Stacks a place's bet, the largest chips lowest. What is left below the
    /// smallest chip is one more of those.
    /// </summary>
    public void RefreshBets(Node place, string name)
    {
        Log.Plain($"refreshbets: {place.Name} {name}");
        TakeChips(name);
        betsGo[name] = [];
        var width = crowded.Contains(name) ? Narrow : 1;
        Stack(chips.NewShadow());
        var pile = new List<Node>();
        for (var left = bets[name]; left > 0;)
        {
            var index = Math.Max(0, Array.FindLastIndex(betValues, value => value <= left));
            pile.Add(Stack(chips.NewChip(index)));
            left -= betValues[index];
        }
        var lean = MathF.Min(Step * (pile.Count - 1), FurthestLean) * width;
        foreach (var (i, chip) in pile.Index())
            chip.Position = new Vector3(0, FirstChip + i * ChipSet.Thickness, lean * (i / MathF.Max(1, pile.Count - 1) - 0.5f));

        Node Stack(Node piece)
        {
            piece.Scale = new Vector3(width, 1, width);
            piece.SetParent(place);
            betsGo[name].Add(piece);
            return piece;
        }
    }

    /// <summary>Once the wheel turns, the chips stay.</summary>
    public void ClearBet(Node place, bool playSound)
    {
        Log.Plain("clearing " + place.Name);
        if (!IsOpen) return;
        bets[place.Name] = 0;
        TakeChips(place.Name);
        if (playSound) audio.PlayOnce(ClearBetSound);
    }

    public void ClearBets(bool playSound)
    {
        Log.Plain("clearbets called");
        foreach (var name in bets.Keys) TakeChips(name);
        bets.Clear();
        if (playSound) audio.PlayOnce(ClearBetsSound);
    }

    public void RefreshAllBets()
    {
        foreach (var position in Game.bet_positions)
        {
            Log.Plain($"refreshing bet: {position}: {Game.get_bet(position)}");
            UpdateBet(position, Game.get_bet(position));
        }
    }

    private void TakeChips(string name)
    {
        if (!betsGo.Remove(name, out var pieces)) return;
        foreach (var piece in pieces) piece.Destroy();
    }
}
