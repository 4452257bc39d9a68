using System.Text.Json;

namespace house.accounts;

/// <summary>All accounts, and what else outlasts the house with them.</summary>
public sealed class AccountBook
{
    private readonly Dictionary<string, Account> byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Account> byId = [];
    private readonly Dictionary<string, object> kept = [];
    private readonly AccountsFile? file;
    private readonly HouseLog log;
    private readonly Action<Trouble>? warn;
    private volatile bool changed;
    private bool failing;
    private Task writing = Task.CompletedTask;
    private TaskCompletionSource? next;

    /// <param name="path">Without one the accounts last as long as the house.</param>
    public AccountBook(string? path, HouseLog log, Action<Trouble>? warn = null)
    {
        this.log = log;
        this.warn = warn;
        if (path == null) return;
        Folder = Path.GetDirectoryName(Path.GetFullPath(path));
        file = new AccountsFile(path, log);
        (var accounts, kept) = file.Read();
        foreach (var account in accounts) Add(account);
        // What was put aside is written anew at once.
        changed = accounts.Count > 0;
        if (!file.HasLosses) return;
        log.Write($"Not all accounts could be read; {accounts.Count} were saved");
        warn?.Invoke(Trouble.AccountsDamaged);
    }

    /// <summary>Where the file lies, for what the house keeps beside it; null when nothing is kept.</summary>
    public string? Folder { get; }

    public IEnumerable<Account> All => byId.Values;

    /// <summary>
    /// Has <see cref="Save"/> called again on the house's thread. Without it there is no thread to keep free, and the file is
    /// written at once.
    /// </summary>
    public Action? SaveAgain { get; set; }

    /// <summary>Somebody besides the regulars has an account.</summary>
    public bool HasPlayers => All.Any(account => !account.IsBot);

    public Account? Find(string name) => byName.GetValueOrDefault(name);

    public Account? ById(string id) => byId.GetValueOrDefault(id);

    /// <summary>The player whom a request names; it is refused when there is none.</summary>
    public Account Known(string id) => ById(id) ?? throw new Refusal("NO_SUCH_PLAYER");

    /// <summary>
    /// The old name stays the player's: a client that has saved it must not open a new account with it.
    /// </summary>
    public void Rename(Account account, string name)
    {
        account.LoginName ??= account.Name;
        account.Name = name;
        byName[name] = account;
        changed = true;
    }

    /// <summary>Takes in a new account. It is empty until the ledger gives it something.</summary>
    public Account Add(Account account)
    {
        byName.Add(account.Name, account);
        if (account.LoginName != null) byName.TryAdd(account.LoginName, account);
        byId.Add(account.Id, account);
        changed |= !account.IsBot;
        return account;
    }

    /// <summary>
    /// Something of the whole house that is saved with the accounts; new when the file doesn't have it.
    /// </summary>
    public T Kept<T>(string name) where T : class, new()
    {
        if (kept.GetValueOrDefault(name) is T known) return known;
        T? read = null;
        try
        {
            if (kept.GetValueOrDefault(name) is JsonElement stored) read = stored.Deserialize<T>();
        }
        catch (JsonException e)
        {
            log.Write($"What was kept as {name} can't be read, and starts anew: {e.Message}");
            warn?.Invoke(Trouble.AccountsDamaged);
        }
        return (T)(kept[name] = read ?? new T());
    }

    /// <summary>It is on the disk before any message that follows leaves the house.</summary>
    public void MarkChanged() => changed = true;

    /// <summary>
    /// Writes the file in the background if anything has changed. What changes meanwhile is written next, all of it at once. When
    /// that fails the game goes on, and the next call tries again.
    /// </summary>
    /// <param name="total">All chips of a player: the house forgets its tables, but
    /// not what lay on them.</param>
    /// <returns>Ends when all that has changed so far is on the disk.</returns>
    public Task Save(Func<Account, decimal> total)
    {
        if (file == null || !changed) return writing;
        if (!writing.IsCompleted)
        {
            if (next == null)
            {
                next = new(TaskCreationOptions.RunContinuationsAsynchronously);
                writing.ContinueWith(_ => SaveAgain?.Invoke(), TaskScheduler.Default);
            }
            return next.Task;
        }
        var bytes = AccountsFile.Pack([.. All.Where(account => !account.IsBot).Select(account => account.WithBalance(total(account)))], kept);
        changed = false;
        var done = next ?? new(TaskCreationOptions.RunContinuationsAsynchronously);
        (writing, next) = (done.Task, null);
        if (SaveAgain == null) Write(file, bytes, done);
        else Task.Run(() => Write(file, bytes, done));
        return writing;
    }

    /// <summary>Writes what is left, when the house's thread has ended.</summary>
    internal void Finish(Func<Account, decimal> total)
    {
        writing.Wait();
        SaveAgain = null;
        Save(total);
    }

    private void Write(AccountsFile into, byte[] bytes, TaskCompletionSource done)
    {
        try
        {
            into.Write(bytes);
            if (failing) log.Write("The accounts are saved again");
            failing = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            changed = true;
            if (failing) return;
            failing = true;
            log.Write($"The accounts could not be saved: {e.Message}");
            warn?.Invoke(Trouble.CannotSave);
        }
        finally
        {
            done.SetResult();
        }
    }
}
