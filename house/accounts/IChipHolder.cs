namespace house.accounts;

/// <summary>A place outside the accounts where chips lie: a table, a machine, a prize pool.</summary>
public interface IChipHolder
{
    /// <summary>All chips that lie here.</summary>
    decimal Chips { get; }

    /// <summary>Clients show entry fees apart from the chips on tables.</summary>
    bool IsPrizePool => false;

    /// <summary>
    /// What a player would get back if the house closed now. The accounts file counts it to the balance.
    /// </summary>
    decimal ChipsOf(Account player);
}
