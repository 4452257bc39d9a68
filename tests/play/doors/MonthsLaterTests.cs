namespace tests.play.doors;

public class MonthsLaterTests
{
    // On the narrowest screen, in the language with the longer words.
    [Fact]
    public void Every_window_holds_what_months_have_brought() => Walk.TakeMonthsLater(1024, 768, "hu_HU");
}
