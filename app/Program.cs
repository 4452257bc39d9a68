using System.Globalization;
using System.Runtime.InteropServices;
using app;
using client.diagnostics;
using client.shell.brand;
using house;

// Amounts travel and are shown with a point, whatever the desktop's language; the
// texts follow the player's setting.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

WindowsConsole.Join();

// They load while the options are read.
var missing = Task.Run(() => SystemLibraries.Missing(withoutWindow: args.Contains("--house")));
try
{
    var options = Options.Read(args);
    if (options.Help || options.ListsScenes)
    {
        Console.WriteLine(options.Help ? Options.Usage : NamedScenes.List);
        return 0;
    }
    using var launch = options.HouseOnly ? null : new Launch(options);
    if (missing.Result is { } libraries) throw new StartException(libraries);
    if (launch == null) return HouseProgram.Run(options.HouseArguments);

    using var game = DisplaySdl.Start(launch.Claim, launch.Begin);
    Mixer.Main.Use(new SoundSdl());

    // A polite end from outside is the same as closing the window.
    using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);

    // The first picture is there while the house still opens.
    launch.House.WaitUntilOpen();
    Scenes.Add(new WhileFading(launch.House));
    if (options.Scene != null) Scenes.Add(new SceneOpener(options.Scene));
    MainLoop.Run(game);
    return 0;
}
catch (Exception e) when (e is StartException or BrandException or DisplayException)
{
    Console.Error.WriteLine(e.Message);
    // Started from the desktop, nobody reads that.
    if (Console.IsErrorRedirected && Console.IsInputRedirected && !args.Contains("--house")) MessageBox.Show("Larkspur Room", e.Message);
    return 1;
}

static void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    App.Post(() => App.Current.Quit());
}
