/*
 * Lays out a table of each size on paper: it turns the places from TablePlaces into rectangles,
 * adds the fixed ones such as board, pot and buttons, and looks for pairs that overlap. This is
 * done for a narrow and a wide screen, without starting a client.
 */
using client.games.poker;

namespace tests.client.games.poker;

/// <summary>Whatever the size of the table, nobody sits on another's chips.</summary>
public class PlacesTests
{
    private const float Narrow = 1, Wide = 1.2248f;

    /// <summary>
    /// The second argument of Range is a count, so the sizes run from 2 to 10 chairs.
    /// </summary>
    public static TheoryData<int> Sizes => [.. Enumerable.Range(2, 9)];

    [Theory]
    [MemberData(nameof(Sizes))]
    public void Seats_bets_and_the_dealer_button_never_touch_and_both_sides_are_alike(int chairs)
    {
        var places = Enumerable.Range(0, chairs).Select(i => TablePlaces.Of(i, chairs)).ToArray();
        // Seat 0 is left out as the player's own. With 4 chairs, seat 1 must mirror seat 3, and
        // seat 2 mirrors itself, so it has to lie at X 0.
        Assert.Equal(places.Skip(1).Select(place => place.Seat with { X = -place.Seat.X }), places.Skip(1).Reverse().Select(place => place.Seat));
        // The tray for a raise leaves everybody's chips to be read, on the narrowest screen, too.
        Assert.All(places, place => Assert.True(place.Seat.X + 34 < 512 - 108));
        foreach (var stretch in (float[])[Narrow, Wide])
        {
            var boxes = new List<(string What, float Left, float Top, float Right,
                float Bottom)> { ("the board", -211, 248, 211, 357), ("the pot", -75, 196, 75, 234), ("the buttons", 512 * stretch - 250, 14, 512 * stretch - 12, 62) };
            for (var i = 0; i < chairs; i++)
            {
                var (seat, bet, dealer) = places[i];
                // The own seat is a wide plate with large cards above it, which are shown further up.
                if (i == 0)
                    boxes.AddRange([("own plate", -148, 562, 128, 646), ("own cards", -90, 462, 88, 562), ("own shown cards", -47, 362, 47, 424)]);
                else
                {
                    // Only the centre moves with the screen, the boxes keep their width. A seat at
                    // X 100 has its plate from 34 to 166 on the narrow screen, and from 56.48 to
                    // 188.48 on the wide one.
                    var x = seat.X * stretch;
                    boxes.AddRange(
                        [(i + " cards", x - 46, seat.Y - 60, x + 71, seat.Y + 2), (i + " plate", x - 66, seat.Y + 2, x + 66, seat.Y + 58)]);
                }
                boxes.AddRange([Around(i + " bet", bet, 52), Around(i + " dealer", dealer, 16)]);

                (string, float, float, float, float) Around(string what, Vector2 at, float half) =>
                    (what, at.X * stretch - half, at.Y - 16, at.X * stretch + half, at.Y + 16);
            }
            // Comparing the names takes each pair once and no box with itself, so names must
            // differ or a pair would be skipped. Edges that merely meet are no clash. Joining the
            // pairs makes a failure name all of them.
            var clashes = from a in boxes
                          from b in boxes
                          where string.CompareOrdinal(a.What, b.What) < 0 && a.Left < b.Right && b.Left < a.Right
                              && a.Top < b.Bottom && b.Top < a.Bottom
                          select $"{a.What} and {b.What}";
            Assert.Equal("", string.Join(", ", clashes));
        }
    }
}
