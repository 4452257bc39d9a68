using client.games.poker.seats;
using core.models.poker;

namespace client.games.poker.motion;

/// <summary>The white button that lies before whoever deals.</summary>
public sealed class DealerButton(SeatRing seats) : Component
{
    private const float Time = 0.3f;

    /// <summary>Lays it where the table says; between the hands of a tournament it is put away.</summary>
    public void Put(TexasHoldem table)
    {
        Node.Active = table.dealer_idx >= 0 && !table.IsResting();
        if (Node.Active) Node.WorldPosition = seats.Of(table.dealer_idx).DealerImage.WorldPosition;
    }

    /// <summary>Hands it on to the new dealer.</summary>
    public Steps Pass(TexasHoldem table)
    {
        Node.Active = true;
        var from = Node.WorldPosition;
        var to = seats.Of(Math.Max(table.dealer_idx, 0)).DealerImage;
        return Flights.Move(Node, Time, part => Ease.Arc(from, to.WorldPosition, part));
    }

    protected override void Build()
    {
        this.Size(32, 32).At(Edge.Centre).Show(false);
        Node.Add(new Image("badges/dealer") { TakesClicks = false });
    }
}
