namespace client.social;

/// <summary>What the profile and its friends bring into the scenes.</summary>
public static class SocialScene
{
    public static readonly Func<IHasNode>[] Parts = [() => new ProfileHeader()];
}
