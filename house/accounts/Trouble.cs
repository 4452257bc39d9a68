namespace house.accounts;

/// <summary>What a player has to be told about the accounts file.</summary>
public enum Trouble
{
    /// <summary>The file and its copy were both damaged, and not everything could be read.</summary>
    AccountsDamaged,

    /// <summary>The file can't be written; the house goes on trying.</summary>
    CannotSave,
}
