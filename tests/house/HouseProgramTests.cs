/*
 * Starts the house as a separate process and checks its console output, its exit code and the
 * accounts file it leaves. Start runs the program in a temporary folder with all three streams
 * redirected. The house that HouseTest opens in the test's own process runs beside it, to compare
 * receipts with and to occupy a port.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using house;

namespace tests.house;

/// <summary>The house as a program of its own.</summary>
public sealed class HouseProgramTests : HouseTest
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("house");

    public override void Dispose()
    {
        folder.Delete(recursive: true);
        base.Dispose();
    }

    [Fact]
    public void It_says_where_it_listens_obeys_signs_no_receipt_and_keeps_the_accounts_when_it_is_told_to_end()
    {
        using var program = Start("--web-port 0 --game-ports 0,0 --accounts accounts.json --trial-accounts");
        try
        {
            program.StandardInput.WriteLine("seed 7");
            // The reply to the seed command marks the end of the opening lines, so the loop needs
            // no end of output. The lines are joined without breaks, which lets the pattern below
            // reach across them.
            var said = "";
            while (program.StandardOutput.ReadLine() is { } line and not "The seed is 7") said += line;
            Assert.Matches(@"web service +http://127\.0\.0\.1:[1-9].*house\.pem", said);
            Assert.NotNull(Receipt(House.WebAddress));
            // The same purchase gets a receipt from the house in this process but none from the
            // program, whose address is taken from its own output.
            Assert.Null(Receipt(Regex.Match(said, @"http://[0-9.:]+/").Value));

            if (OperatingSystem.IsWindows()) program.StandardInput.WriteLine("close");
            else
            {
                // Elsewhere than on Windows the end of the input must not end the house; the TERM
                // signal must.
                program.StandardInput.Close();
                Assert.False(program.WaitForExit(1000), "The house ended with its input.");
                Process.Start("sh", ["-c", $"kill -TERM {program.Id}"]).Dispose();
            }

            Assert.True(program.WaitForExit(10_000));
            Assert.Equal(0, program.ExitCode);
            Assert.Contains("\"player\"", File.ReadAllText(Path.Combine(folder.FullName, "accounts.json")));
        }
        finally
        {
            // Leaves no process behind when an assertion fails; after a normal exit it does
            // nothing.
            program.Kill();
        }
    }

    [Fact]
    public void It_ends_by_itself_when_it_has_closed_and_everybody_has_gone()
    {
        using var program = Start("--web-port 0 --game-ports 0,0");
        try
        {
            program.StandardInput.WriteLine("shutdown 1");
            // The program runs on real time, which Pass can't move, so the test really waits.
            Assert.True(program.WaitForExit(20_000));
            Assert.Equal(0, program.ExitCode);
        }
        finally
        {
            program.Kill();
        }
    }

    [Theory]
    [InlineData("--seed many")]
    [InlineData("--bots")]
    [InlineData("--web-port 0 --game-ports TAKEN")]
    [InlineData("--web-port TAKEN --game-ports 0")]
    public void What_keeps_it_from_opening_is_said_in_one_line(string arguments)
    {
        // TAKEN becomes a port on which the test's own house is already listening.
        using var program = Start(arguments.Replace("TAKEN", $"{House.GamePorts[0]}"));
        program.StandardInput.Close();
        var said = program.StandardError.ReadToEnd();
        program.WaitForExit();
        Assert.Equal(1, program.ExitCode);
        // The dot matches no line break, so a second line, such as a stack trace, fails the test.
        Assert.Matches(@"\AThe house can't open: .+\s*\z", said);
    }

    /// <summary>
    /// Null when the answer holds no receipt.
    /// </summary>
    private static string? Receipt(string house) =>
        Visitor.Call(house, "store", ("product_id", "chip_2m")).Text("receipt");

    /// <summary>
    /// The arguments are split at each blank, so none of them can contain one.
    /// </summary>
    private Process Start(string arguments) =>
        Process.Start(new ProcessStartInfo("dotnet", [typeof(HouseProgram).Assembly.Location, .. arguments.Split(' ')])
        {
            WorkingDirectory = folder.FullName,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
}
