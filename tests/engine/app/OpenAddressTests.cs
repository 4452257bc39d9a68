/*
 * Checks which addresses OpenAddress accepts and how it hands them to a program. The static Start
 * is replaced by a list's Add, so nothing is launched and each start can be examined.
 */
using System.Diagnostics;

namespace tests.engine.app;

public sealed class OpenAddressTests : SceneTest
{
    private readonly Action<ProcessStartInfo> start = OpenAddress.Start;
    private readonly List<ProcessStartInfo> started = [];

    public OpenAddressTests() => OpenAddress.Start = started.Add;

    [Theory]
    [InlineData("https://example.com/a b?c=\"d\"&e=$(ls)")]
    [InlineData("mailto:juniper@example.com")]
    public void An_address_is_one_argument_and_no_command(string address)
    {
        Assert.True(OpenAddress.Open(address));

        var program = Assert.Single(started);
        Assert.False(program.UseShellExecute);
        // The blank in "a b" must be escaped, and the address must stay a single argument.
        Assert.DoesNotContain(' ', Assert.Single(program.ArgumentList));
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("javascript:alert(1)")]
    [InlineData("-version")]
    [InlineData("/bin/sh")]
    [InlineData("")]
    public void Anything_else_is_refused(string address)
    {
        Assert.False(OpenAddress.Open(address));
        Assert.Empty(started);
    }

    public override void Dispose()
    {
        // Start is shared by the process, so later tests need the real one back.
        OpenAddress.Start = start;
        base.Dispose();
    }
}
