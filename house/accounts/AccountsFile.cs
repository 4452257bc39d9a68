using System.Text.Json;

namespace house.accounts;

/// <summary>
/// The file of the accounts and its copy. When one is damaged the house goes on
/// from the other; a damaged one is put aside for good.
/// </summary>
internal sealed class AccountsFile(string path, HouseLog log)
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true, RespectNullableAnnotations = true };

    private string Copy => path + ".copy";

    /// <summary>Something was in the files that could not be read from either.</summary>
    public bool HasLosses { get; private set; }

    /// <summary>
    /// Keeps other houses off the accounts, which they would write over, until it is disposed of or the process has ended, however that
    /// came. Null where nothing can be written.
    /// </summary>
    /// <exception cref="IOException">Another house has them.</exception>
    public static FileStream? Claim(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            return new FileStream(path + ".lock", FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        // "Would block" on Linux and on macOS, and a sharing violation on Windows.
        catch (IOException e) when (e.HResult is 11 or 35 or unchecked((int)0x80070020))
        {
            throw new IOException($"the accounts in {path} are in use by another house, or by an open game. Close that first.", e);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>The accounts, and by name whatever else is kept with them.</summary>
    public (List<Account> Accounts, Dictionary<string, object> Kept) Read()
    {
        Contents best = new([], []);
        foreach (var file in new[] { path, Copy }.Where(File.Exists))
        {
            Contents found = new([], []);
            HasLosses = !Parse(File.ReadAllBytes(file), found);
            if (!HasLosses) return (found.Accounts, found.Kept);
            PutAside(file);
            if (found.Accounts.Count > best.Accounts.Count) best = found;
        }
        return (best.Accounts, best.Kept);
    }

    /// <summary>What the file will hold, as it is at this moment.</summary>
    public static byte[] Pack(List<Account> accounts, Dictionary<string, object> kept) =>
        JsonSerializer.SerializeToUtf8Bytes(new Contents(accounts, kept), Format);

    public void Write(byte[] bytes)
    {
        PrivateFile.Write(path, bytes);
        PrivateFile.Write(Copy, bytes, durable: false);
    }

    // Account by account, so that those before a damaged place are saved. False when
    // anything had to be passed over.
    private static bool Parse(byte[] bytes, Contents into)
    {
        var reader = new Utf8JsonReader(bytes);
        var whole = true;
        try
        {
            reader.Read();
            // An older file holds nothing but the list.
            var bare = reader.TokenType == JsonTokenType.StartArray;
            if (!bare && !(Member(ref reader, nameof(Contents.Accounts)) && reader.TokenType == JsonTokenType.StartArray))
                return false;
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                whole &= Take(JsonElement.ParseValue(ref reader), into.Accounts);
            if (!bare)
            {
                if (!Member(ref reader, nameof(Contents.Kept))) return false;
                foreach (var entry in JsonElement.ParseValue(ref reader).EnumerateObject())
                    into.Kept[entry.Name] = entry.Value;
                reader.Read();
            }
            return whole && !reader.Read();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return false;
        }
    }

    private static bool Member(ref Utf8JsonReader reader, string name) =>
        reader.Read() && reader.TokenType == JsonTokenType.PropertyName && reader.ValueTextEquals(name) && reader.Read();

    private static bool Take(JsonElement entry, List<Account> accounts)
    {
        try
        {
            if (entry.Deserialize<Account>(Format) is not { Balance: >= 0, Points: >= 0, IsBot: false } account)
                return false;
            if (accounts.Any(other => other.Id == account.Id || other.Name.Equals(account.Name, StringComparison.OrdinalIgnoreCase)))
                return false;
            accounts.Add(account);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private void PutAside(string file)
    {
        var aside = Enumerable.Range(1, int.MaxValue - 1).Select(number => $"{path}.broken{number}").First(name => !File.Exists(name));
        File.Move(file, aside);
        log.Write($"{file} is damaged, and has been put aside as {aside}");
    }

    private sealed record Contents(List<Account> Accounts, Dictionary<string, object> Kept);
}
