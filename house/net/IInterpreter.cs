namespace house.net;

/// <summary>Stands between the house and its guests, and may put what they say to each other into other words.</summary>
public interface IInterpreter
{
    /// <summary>Hears a request first, and may answer it in the house's place.</summary>
    /// <returns>Whether the house needn't hear of it.</returns>
    bool Answers(Guest guest, string request);

    /// <summary>What a guest is told in place of these texts, packet by packet.</summary>
    IEnumerable<IReadOnlyList<string>> Tell(Guest guest, IReadOnlyList<string> texts);
}
