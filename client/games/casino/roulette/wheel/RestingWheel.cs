namespace client.games.casino.roulette.wheel;

/// <summary>A wheel before its first spin: it stands still, and has no ball.</summary>
internal sealed class RestingWheel(WheelMeshes meshes) : Component
{
    private const float Turn = 70;

    private bool isMade;

    public void Make()
    {
        if (isMade) return;
        isMade = true;
        var rotor = meshes.NewRotor();
        rotor.Euler = new Vector3(0, Turn, 0);
        Compose(meshes.NewBowl(), rotor);
    }

    protected override void OnCreated() => Make();
}
