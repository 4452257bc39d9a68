namespace client.games.casino.roulette.wheel;

/// <summary>One of the table's two wheels, at rest or in a spin, with its sounds.</summary>
public sealed class RouletteWheel : Component
{
    private readonly AudioSource audio = new();
    private readonly RestingWheel resting;

    // The spin that was played last, from 1.
    private int previous;

    internal RouletteWheel(WheelKind kind, string name)
    {
        var meshes = new WheelMeshes(kind);
        Kind = kind;
        resting = new RestingWheel(meshes).Named("Wheel" + name).Show(false);
        Spinning = new SpinningWheel(meshes).Named("SpinningWheel" + name).Show(false).Built();
        Compose(resting, Spinning, audio);
    }

    public WheelKind Kind { get; }

    public SpinningWheel Spinning { get; }

    /// <summary>Makes what is seen of it at rest, before that is shown.</summary>
    public void Make() => resting.Make();

    public void Rest()
    {
        Hide();
        resting.Show();
    }

    public void Hide()
    {
        audio.Stop();
        resting.Show(false);
        Spinning.Show(false);
    }

    /// <summary>
    /// Plays one of the spins, never the last one again, with the rotor turned so that the ball finds this
    /// number.
    /// </summary>
    public void Spin(int number)
    {
        Hide();
        Log.Plain("prev idx: " + previous);
        previous = Enumerable.Range(1, Kind.Spins.Length).Where(other => other != previous).ToArray().RandomItem();
        Log.Plain("idx: " + previous);
        Spinning.Show().Machine.Set(SpinningWheel.SpinIndex, previous);
        audio.PlayOnce("sounds/" + Kind.Spins[previous - 1].Name);

        // Brings the wanted pocket to the place of the one in which the spin drops its ball.
        var pockets = Kind.Numbers.IndexOf(Kind.Landings[previous - 1]) - Kind.Numbers.IndexOf(number);
        Spinning.RotorParent.Euler = new Vector3(0, Kind.Step * pockets, 0);
    }
}
