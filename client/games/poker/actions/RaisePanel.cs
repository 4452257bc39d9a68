using System.Globalization;

namespace client.games.poker.actions;

/// <summary>Chooses a bet or raise: by a pile of chips, by plus and minus, or by an amount that code sets.</summary>
public sealed partial class RaisePanel : Component
{
    /// <summary>So many amounts the pile offers at most.</summary>
    public const int TABLE_S = 24;

    /// <summary>A long table begins with so many steps of one big blind.</summary>
    public const int TABLE_SMALLSTEP = 10;

    public const string AMOUNT_FORMATTER = "N";

    // Steps of 0.1 have no exact binary form, so a remainder this small is none.
    private const double Tolerance = 1e-6;

    private double increment, minBet, maxBet, value;
    private List<double> sliderTableValues = [];

    /// <summary>Tells every change of the amount.</summary>
    public Signal<double> OnValueChanged { get; } = new();

    /// <summary>The amount. It is taken as it is, without clamping.</summary>
    public double Value
    {
        get => value;
        set
        {
            this.value = value;
            ValueText.Text = Format(value);
            OnValueChanged.Invoke(value);
            Slider.Activate(GetTableId(value), false);
        }
    }

    /// <summary>Begins anew at the least amount.</summary>
    public void Setup(double min, double max, double start, double incr)
    {
        sliderTableValues = GenerateTable(min, max, incr);
        Slider.Setup(TABLE_S, 1, OnValueSliderChanged, sliderTableValues.Count);
        Log.Plain(string.Create(CultureInfo.InvariantCulture, $"Raise panel: {min}-{max}, {start}, {incr}"));
        (increment, minBet, maxBet) = (incr, min, max);
        SetValue(min);
        SliderArrow.Node.Active = true;
    }

    /// <summary>Takes other limits than before. With the same ones, whoever is choosing goes on choosing.</summary>
    public void Limit(double min, double max, double incr)
    {
        if ((min, max, incr) != (minBet, maxBet, increment)) Setup(min, max, min, incr);
    }

    /// <summary>Takes the next amount that can be bet: a whole number of steps above the least one, or the greatest.</summary>
    public void SetValue(double to)
    {
        var steps = Math.Ceiling((to - minBet) / increment - Tolerance);
        if (to > minBet && increment > 0) to = Math.Round(minBet + steps * increment, 6);
        Value = Math.Min(Math.Max(to, minBet), maxBet);
    }

    public void Increment()
    {
        SliderArrow.Node.Active = false;
        // Half the pot may lie between two steps, and the next one is less than a whole one away.
        SetValue(value + increment / 1000);
    }

    public void Decrease() => SetValue(value - increment);

    public void OnValueSliderChanged(int activedId)
    {
        SliderArrow.Node.Active = false;
        Value = sliderTableValues[activedId];
    }

    /// <summary>
    /// The amounts of the pile: steps of one big blind, and after the first ten larger ones when the way to the greatest
    /// amount is long. The last one is always the greatest.
    /// </summary>
    public static List<double> GenerateTable(double minRaise, double maxRaise, double bigBlind)
    {
        var table = new List<double>(TABLE_S);
        var isLong = minRaise + TABLE_S * bigBlind <= maxRaise;
        var afterSmall = minRaise + TABLE_SMALLSTEP * bigBlind;
        var wide = Math.Max(2, Math.Round((maxRaise - afterSmall) / (TABLE_S - TABLE_SMALLSTEP) / bigBlind)) * bigBlind;
        var next = minRaise;
        for (var i = 0; i < TABLE_S; i++)
        {
            table.Add(i == TABLE_S - 1 ? maxRaise : Math.Min(maxRaise, Math.Round(next, 6)));
            if (next >= maxRaise - Tolerance) break;
            next += isLong && i >= TABLE_SMALLSTEP ? wide : bigBlind;
        }
        return table;
    }

    /// <summary>The chip of the greatest amount in the table that is not above this one.</summary>
    public int GetTableId(double v) => Math.Max(0, sliderTableValues.FindLastIndex(amount => amount <= v + Tolerance));

    public static string Format(double val) =>
        val.ToString(val == Math.Floor(val) ? AMOUNT_FORMATTER + "0" : AMOUNT_FORMATTER, CultureInfo.CurrentCulture);
}
