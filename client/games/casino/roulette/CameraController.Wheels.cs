using client.games.casino.roulette.board;
using client.games.casino.roulette.wheel;
using core.models.casino;
using static client.games.casino.roulette.wheel.WheelKind;

namespace client.games.casino.roulette;

// The European and the American wheel with their cloths: which one is on the table, and how it brings a number.
public sealed partial class CameraController
{
    private const int EUAnimCount = 5, USAnimCount = 5;

    private static readonly string[] EUSounds = SoundsOf(European), USSounds = SoundsOf(American);

    private readonly ClothPrint tableEUMat = new(RouletteVariant.EU), tableUSMat = new(RouletteVariant.US);
    private WheelState _wheelState;

    // The spin that each wheel played last, from 1.
    private int prev_eu_idx, prev_us_idx;

    /// <summary>The wheels at rest.</summary>
    public Node wheelEU = null!, wheelUS = null!;

    /// <summary>The wheels that spin.</summary>
    public Animator EUWheelAnimationController = null!, USWheelAnimationController = null!;

    /// <summary>Their rotors hang on these; the ball doesn't.</summary>
    public Node wheelEUAnimParent = null!, wheelUSAnimParent = null!;

    /// <summary>Setting it stops the wheel and clears the board.</summary>
    public WheelState wheelState
    {
        get => _wheelState;
        set
        {
            _wheelState = value;
            var american = value == WheelState.US;
            HideWheels();
            (american ? wheelUS : wheelEU).Active = true;
            Developer.WinningNumberDropdown.Options = [.. (american ? USNumbers : EUNumbers).Select(number => new Option($"{number}"))];
            table.Material = (american ? tableUSMat : tableEUMat).Material();
            Board.wheelState = american ? RouletteBet.WheelState.US : RouletteBet.WheelState.EU;
        }
    }

    /// <summary>Plays one of the wheel's spins, never the last one again, with the rotor turned so that the ball finds this number.</summary>
    public void StartSpin(int winningNumber)
    {
        HideWheels();
        if (wheelState == WheelState.US)
        {
            prev_us_idx = PlayAnother(USWheelAnimationController, USSounds, USAnimCount, prev_us_idx);
            TurnRotor(wheelUSAnimParent, USNumbers, USAnimWinnings[prev_us_idx - 1], winningNumber);
        }
        else
        {
            prev_eu_idx = PlayAnother(EUWheelAnimationController, EUSounds, EUAnimCount, prev_eu_idx);
            TurnRotor(wheelEUAnimParent, EUNumbers, EUAnimWinnings[prev_eu_idx - 1], winningNumber);
        }
    }

    private static string[] SoundsOf(WheelKind kind) => [.. kind.Spins.Select(spin => "sounds/" + spin.Name)];

    // Brings the wanted pocket to the place of the one in which the spin drops its ball.
    private static void TurnRotor(Node parent, int[] numbers, int landing, int wanted) =>
        parent.Euler = new Vector3(0, 360f / numbers.Length * (numbers.IndexOf(landing) - numbers.IndexOf(wanted)), 0);

    private int PlayAnother(Animator wheel, string[] sounds, int count, int previous)
    {
        Log.Plain("prev idx: " + previous);
        var idx = Enumerable.Range(1, count).Where(other => other != previous).ToArray().RandomItem();
        Log.Plain("idx: " + idx);
        wheel.Show().Set(SpinningWheel.SpinIndex, idx);
        WheelAudio.PlayOnce(sounds[idx - 1]);
        return idx;
    }

    private Node BuildWheels()
    {
        (wheelEU, EUWheelAnimationController, wheelEUAnimParent) = BuildWheel(European, "EU");
        (wheelUS, USWheelAnimationController, wheelUSAnimParent) = BuildWheel(American, "US");
        return new Node("Wheels") { Position = WheelShape.Centre, Scale = new Vector3(WheelShape.Radius) }
            .Holding(wheelEU, EUWheelAnimationController, wheelUS, USWheelAnimationController);
    }

    private static (Node Resting, Animator Spinning, Node RotorParent) BuildWheel(WheelKind kind, string name)
    {
        var meshes = new WheelMeshes(kind);
        var spinning = new SpinningWheel(meshes).Named("SpinningWheel" + name).Show(false).Built();
        return (new RestingWheel(meshes).Named("Wheel" + name).Show(false), spinning.Machine, spinning.RotorParent);
    }

    private void HideWheels()
    {
        WheelAudio.Stop();
        wheelEU.Active = wheelUS.Active = false;
        EUWheelAnimationController.Node.Active = USWheelAnimationController.Node.Active = false;
    }
}
