/*
 * Checks that MessageBox.InLines wraps text to at most 80 characters a line and keeps breaks
 * already there.
 */
namespace tests.engine.desktop;

public sealed class MessageBoxTests
{
    [Theory]
    [InlineData("Larkspur Room is open already.", 1)]
    [InlineData("Larkspur Room can't write to its folder /home/ann/.local/share/Larkspur Room: Access to the path '/home/ann/.local/share/Larkspur Room/game.lock' is denied.", 2)]
    [InlineData("Two libraries are missing.\nThe first of them lies in the package libx11-6 and the second in the package libfontconfig1.", 3)]
    public void A_long_message_is_broken_between_words(string message, int lines)
    {
        var shown = MessageBox.InLines(message);

        Assert.All(shown.Split('\n'), line => Assert.InRange(line.Length, 1, 80));
        // With breaks turned back into blanks the text must be unchanged, so each new break
        // replaced exactly one blank.
        Assert.Equal((lines, message.Replace('\n', ' ')), (shown.Split('\n').Length, shown.Replace('\n', ' ')));
    }
}
