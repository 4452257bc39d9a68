namespace house.people;

/// <summary>What the players are to each other, and what each of them has reached.</summary>
public sealed class Community
{
    public Community(Casino casino)
    {
        Friendships = new Friendships(casino);
        Presence = new Presence(casino, Friendships);
        Chat = new PrivateChat(casino);
        Achievements = new Achievements(casino);
        Invitations = new Invitations(casino);
        Profiles = new Profiles(casino);
    }

    public Friendships Friendships { get; }
    public Presence Presence { get; }
    public PrivateChat Chat { get; }
    public Achievements Achievements { get; }
    public Invitations Invitations { get; }
    public Profiles Profiles { get; }

    /// <summary>The reader listens to friends only, and the writer is none.</summary>
    public bool ShutsOut(Account reader, Account writer) =>
        reader.Choices.RestrictsChat && reader != writer && !Friendships.AreFriends(reader, writer);
}
