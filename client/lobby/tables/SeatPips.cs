namespace client.lobby.tables;

/// <summary>A dot for each seat of a table; the taken ones are lit.</summary>
public sealed class SeatPips : Component
{
    private const int Most = 10;
    private const float Side = 9;

    // Lighter than a row in each of its states.
    private static readonly Color free = Look.Haze.WithAlpha(0.5f);

    public Image[] Pips = [];

    public void Put(int taken, int seats)
    {
        for (var i = 0; i < Most; i++)
        {
            Pips[i].Show(i < seats);
            Pips[i].Color = i < taken ? Look.Brass : free;
        }
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Gap = 4, Align = Edge.Left });
        Pips = [.. Enumerable.Range(0, Most).Select(_ => new Image { Corners = Side / 2, TakesClicks = false }.Named("Pip").Size(Side, Side))];
        foreach (var pip in Pips) Compose(pip);
    }
}
