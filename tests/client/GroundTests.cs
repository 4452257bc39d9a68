/*
 * Compiles the sources of the client's lower folders by themselves and expects no errors, so using
 * a type from another folder fails the test. The shell must manage alone, and ui with only the
 * shell beside it.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace tests.client;

/// <summary>
/// The shell and the windows' frame are the ground of the client: each compiles
/// without the rooms that stand on it.
/// </summary>
public sealed class GroundTests
{
    // Written by the build's generators, which don't run here.
    private const string WithoutGeneratedPart = "CS8795";

    [Theory]
    [InlineData("shell")]
    [InlineData("shell", "ui")]
    public void No_file_of_the_ground_uses_a_room_above_it(params string[] ground)
    {
        var output = AppContext.BaseDirectory;
        // From /r/tests/client/bin/Debug/x this cuts out /r, and build becomes Debug/x, the folder
        // under the client's obj that holds the global usings.
        var repository = output[..output.LastIndexOf(Path.Combine("tests", "client", "bin"), StringComparison.Ordinal)];
        var build = Path.GetRelativePath(Path.Combine(repository, "tests", "client", "bin"), output);
        var client = Path.Combine(repository, "client");
        var files = ground.SelectMany(room => Directory.GetFiles(Path.Combine(client, room), "*.cs", SearchOption.AllDirectories))
            .Append(Path.Combine(client, "obj", build, "Client.GlobalUsings.g.cs"));
        // The compiled client is left out, or its types would stand in for the sources that are
        // missing on purpose.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path) != "Client.dll");

        var compiled = CSharpCompilation.Create("Client",
            files.Select(path => CSharpSyntaxTree.ParseText(File.ReadAllText(path), new CSharpParseOptions(LanguageVersion.CSharp14), path)),
            libraries.Select(path => MetadataReference.CreateFromFile(path)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));

        // Joined into one text, so that a failure shows each error.
        var errors = string.Join('\n', compiled.GetDiagnostics()
            .Where(found => found.Severity == DiagnosticSeverity.Error && found.Id != WithoutGeneratedPart));
        Assert.True(errors == "", errors);
    }
}
