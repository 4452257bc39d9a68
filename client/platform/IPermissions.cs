namespace client.platform;

/// <summary>What a platform lets the game do only after the player has agreed.</summary>
public interface IPermissions
{
    bool IsGranted(string permission);

    /// <summary>Asks the player. The game loses the focus meanwhile, and knows the answer when that is back.</summary>
    void Request(string permission);
}
