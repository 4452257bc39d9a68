/*
 * Runs Walk.Take in English, in a window of 1366 by 768.
 */
namespace tests.play.doors;

public class EnglishWalkTests
{
    [Fact]
    public void Every_door_opens() => Walk.Take(1366, 768, "en_US");
}
