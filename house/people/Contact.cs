namespace house.people;

/// <summary>Where a player's prizes go. Only that player ever sees it.</summary>
public sealed record Contact(string Name, string Country, string City, string Zip, string Street,
    string Email);
