/*
 * Runs Walk.Take in Hungarian, in a window 1024 pixels wide.
 */
namespace tests.play.doors;

public class HungarianWalkTests
{
    [Fact]
    public void Every_door_opens_on_a_narrow_screen() => Walk.Take(1024, 768, "hu_HU");
}
