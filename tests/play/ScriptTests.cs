using System.Diagnostics;

namespace tests.play;

/// <summary>
/// The two commands that everybody begins with, tried in a copy of the project: by an ordinary user, through
/// a link, and in a folder whose name has a space and an apostrophe.
/// </summary>
public sealed class ScriptTests : IDisposable
{
    private const string Nobody = "65534";

    private static readonly string[] left = [".git", "bin", "obj", "out"];

    private readonly DirectoryInfo top = Directory.CreateTempSubdirectory("scripts");
    private readonly string project, links;

    public ScriptTests()
    {
        (project, links) = (Path.Combine(top.FullName, "Ann's games", "casino"), Path.Combine(top.FullName, "links"));
        Copy(new DirectoryInfo(Root), project);
        foreach (var script in new[] { "play", "test" })
        {
            Directory.CreateDirectory(links);
            File.CreateSymbolicLink(Path.Combine(links, script), Path.Combine(project, script));
        }

        // The libraries are there already; another user can't read them where they are.
        var packages = Environment.GetEnvironmentVariable("NUGET_PACKAGES")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget", "packages");
        Sh($"cp -al '{packages}' {top}/packages || cp -a '{packages}' {top}/packages");
        if (IsRoot) Sh($"chmod 755 {top}; find {top} -path {top}/packages -prune -o -exec chown -h {Nobody}:{Nobody} '{{}}' +");
    }

    private static string Root => AppContext.BaseDirectory.Split("/tests/play/")[0];

    private static bool IsRoot => Environment.UserName == "root";

    public void Dispose() => top.Delete(recursive: true);

    [Fact]
    public void They_work_for_an_ordinary_user_and_never_take_a_game_away()
    {
        if (!OperatingSystem.IsLinux()) return;

        var mine = Path.Combine(links, "out", "game", "my letters");
        Directory.CreateDirectory(mine);
        // Two people start it at the same moment, as a house and a game may.
        var both = Say("unset MSBUILDDISABLENODEREUSE; ./play --help & ./play --help; wait", links);
        Assert.True(both.Split("Usage: ./play").Length == 3, both);
        Assert.True(SpinWait.SpinUntil(() => Sh($"grep -ls {top} /proc/[0-9]*/environ") == "", 10_000), "A compiler stays in memory.");
        Assert.True(Directory.Exists(mine), "The build took a folder beside the link.");

        // Somebody plays while the game is built anew.
        var first = Sh("readlink -f out/game").Trim();
        var open = Process.Start(new ProcessStartInfo("sh", ["-c", "exec 9<begun; flock --shared 9; exec sleep 1000"]) { WorkingDirectory = first })!;
        try
        {
            Sh("touch art/icons/*");
            AssertHas("Usage: ./play", Say("./play --help", links));
            Assert.NotEqual(first, Sh("readlink -f out/game").Trim());
            Assert.True(Directory.Exists(Path.Combine(first, "art")), "The open game lost its files.");
        }
        finally
        {
            open.Kill();
        }

        // While one starts it, somebody else has built it anew and cleared the old one away.
        File.WriteAllText(Path.Combine(links, "find"), """
            #!/bin/sh
            old=$(readlink out/game)
            case $old in *-new) ;; *) mv "out/$old" "out/$old-new"; ln -sfn "$old-new" out/game ;; esac
            exec /usr/bin/find "$@"
            """);
        Sh($"chmod +x {links}/find");
        Assert.StartsWith("Usage: ./play", Say($"PATH={links}:$PATH ./play --help", links));
        Assert.EndsWith("-new\n", Sh("readlink out/game"));

        // What can't be built is told in a few lines, and the last game is still there.
        File.WriteAllText(Path.Combine(project, "core", "Slip.cs"), "class { }");
        var slip = Say("./play --help", links);
        AssertHas("Slip.cs", slip);
        Assert.True(slip.Split('\n').Length < 30, slip);
        File.Delete(Path.Combine(project, "core", "Slip.cs"));
        Assert.True(File.Exists(Path.Combine(project, "out", "game", "App.dll")));

        // Nothing may be written here: the game that is there starts.
        Sh("touch art/icons/*; chmod -R a-w out");
        var locked = Say("./play --help", links);
        AssertHas("can't be written to", locked);
        AssertHas("Usage: ./play", locked);
        Sh("chmod -R u+w out");

        Assert.Matches(@"\n[1-9]\d* passed, 0 failed\s*$", Say("./test CallbackTests", links));
    }

    [Fact]
    public void Play_says_what_it_lacks_and_what_takes_so_long()
    {
        if (!OperatingSystem.IsLinux()) return;

        // All the usual commands, and a runtime without its SDK.
        var runtime = Directory.GetParent(typeof(object).Assembly.Location)!.Parent!.Parent!.Parent!.FullName;
        Sh($"mkdir {top}/bin {top}/net; ln -s /usr/bin/* /bin/* {top}/bin; rm -f {top}/bin/dotnet; ln -s {runtime}/* {top}/net; rm {top}/net/sdk {top}/net/dotnet; cp {runtime}/dotnet {top}/net");
        AssertAsks("none", $"PATH={top}/bin");
        AssertAsks("none", $"PATH={top}/net:{top}/bin");
        Sh($"mkdir -p {top}/net/sdk/9.0.101; touch {top}/net/sdk/9.0.101/dotnet.dll");
        AssertAsks("9.0.101", $"PATH={top}/net:{top}/bin");

        // An SDK that takes three seconds to fail.
        File.WriteAllText(Path.Combine(top.FullName, "net", "dotnet"), "#!/bin/sh\n[ $1 = --version ] || { sleep 3; echo 'error NO1: no'; exit 1; }");
        AssertHas("Building the game....", Say($"PATH={top}/net:{top}/bin ./play", links));
        Assert.DoesNotContain("fetched", Say($"PATH={top}/net:{top}/bin ./play", links));
        AssertHas("330 MB", Say($"PATH={top}/net:{top}/bin NUGET_PACKAGES={top} ./play", links));

        // The SDK has gone since the last builds, of which one succeeded.
        Sh($"ln -s /bin/false {top}/bin/dotnet; mkdir -p out/game; touch out/game/App.dll; touch -d yesterday out/game/begun; echo 'error CS1: no' >out/build.log");
        AssertHas("packages.\nStarting the one that was built last.", Say($"PATH={top}/bin ./play", links));

        void AssertAsks(string found, string path) => Assert.StartsWith(
            $"The .NET 10 SDK is needed to build the game. SDKs found here: {found}", Say($"{path} ./play --help; echo $?", links));
    }

    private static void AssertHas(string part, string said) =>
        Assert.True(said.Contains(part, StringComparison.Ordinal), said);

    private string Say(string command, string folder)
    {
        var start = new ProcessStartInfo("sh", ["-c", "exec 2>&1; " + command]) { WorkingDirectory = folder, RedirectStandardOutput = true };
        if (IsRoot)
        {
            start.FileName = "setpriv";
            foreach (var argument in new[] { "sh", "--clear-groups", $"--regid={Nobody}", $"--reuid={Nobody}" })
                start.ArgumentList.Insert(0, argument);
        }
        start.Environment["HOME"] = start.Environment["DOTNET_CLI_HOME"] = links;
        start.Environment["NUGET_PACKAGES"] = Path.Combine(top.FullName, "packages");
        start.Environment["PATH"] = "/usr/local/bin:/usr/bin:/bin";
        using var running = Process.Start(start)!;
        return running.StandardOutput.ReadToEnd();
    }

    private string Sh(string command)
    {
        var start = new ProcessStartInfo("sh", ["-c", command]) { WorkingDirectory = project, RedirectStandardOutput = true };
        using var running = Process.Start(start)!;
        return running.StandardOutput.ReadToEnd();
    }

    private static void Copy(DirectoryInfo from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in from.EnumerateFiles()) file.CopyTo(Path.Combine(to, file.Name));
        foreach (var folder in from.EnumerateDirectories().Where(folder => !left.Contains(folder.Name)))
            Copy(folder, Path.Combine(to, folder.Name));
    }
}
