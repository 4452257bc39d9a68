using core.models;

namespace client.games.buyin;

/// <summary>How many chips somebody may bring to a table, and what happens then.</summary>
/// <param name="Value">Preset when the dialog opens.</param>
/// <param name="Step">Amounts are multiples of it, but for the smallest and the largest one.</param>
/// <param name="Time">Seconds to decide; 0 is as long as one likes.</param>
/// <param name="Info">Stands above the amount; none asks the plain question.</param>
internal sealed record BuyInOffer(double Min, double Max, double Value, double Step, double Time, string? Info, Action<double> sendEvent)
{
    /// <summary>Done once when the dialog closes without an amount.</summary>
    public Action? cancelEvent { get; set; }

    /// <summary>Where the chips are for.</summary>
    public GameCore? Game { get; init; }

    /// <summary>The nearest amount that can be brought, not above the wish.</summary>
    public double AdjustValue(double wish)
    {
        if (!(wish > Min)) return Min;
        if (wish >= Max) return Math.Max(Min, Max);
        return Math.Max(Min, Step * Math.Floor(wish / Step));
    }
}
