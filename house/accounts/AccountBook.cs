using System.Text.Json;

namespace house.accounts;

/// <summary>All accounts, and the file they are kept in if there is one.</summary>
public sealed class AccountBook
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true };

    private readonly Dictionary<string, Account> byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Account> byId = [];
    private readonly string? file;

    public AccountBook(string? file, DateTimeOffset now)
    {
        this.file = file;
        foreach (var account in Read()) Add(account);
        // Two players to try the house with: one who has everything, one whose chips are running out.
        if (Find("player") == null) Open("player", Passwords.Hash("Player1"), 100_000, now).VipUntil = now.AddDays(30);
        if (Find("guest") == null) Open("guest", Passwords.Hash("Guest1"), 2_000, now);
    }

    public IEnumerable<Account> All => byId.Values;

    public Account? Find(string name) => byName.GetValueOrDefault(name);

    public Account? ById(string id) => byId.GetValueOrDefault(id);

    public Account Open(string name, string passwordHash, decimal balance, DateTimeOffset now)
    {
        var account = new Account { Id = Tickets.Player(), Name = name, PasswordHash = passwordHash, Balance = balance, Points = 1500, Registered = now };
        Add(account);
        return account;
    }

    public void Add(Account account)
    {
        byName.Add(account.Name, account);
        byId.Add(account.Id, account);
    }

    /// <summary>Writes the file anew. A crash in the middle leaves the old one.</summary>
    /// <param name="atTables">Chips that a player has on tables; the house forgets its tables, but not the chips.</param>
    public void Save(Func<Account, decimal> atTables)
    {
        if (file == null) return;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var people = All.Where(account => !account.IsBot).Select(account => account.WithBalance(account.Balance + atTables(account)));
        File.WriteAllText(file + ".new", JsonSerializer.Serialize(people, Format));
        File.Move(file + ".new", file, overwrite: true);
    }

    private List<Account> Read()
    {
        if (file == null || !File.Exists(file)) return [];
        try
        {
            return JsonSerializer.Deserialize<List<Account>>(File.ReadAllText(file)) ?? [];
        }
        catch (JsonException)
        {
            // A file that someone has broken is put aside, and the house opens all the same.
            File.Move(file, file + ".broken", overwrite: true);
            return [];
        }
    }
}
