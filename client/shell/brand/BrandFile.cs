using System.Reflection;

namespace client.shell.brand;

/// <summary>Reads a brand's record from its file and refuses one that is unreadable, misspelt or incomplete.</summary>
public static class BrandFile
{
    private static readonly string[] Needed = ["AppName", "APIURL", "AssetURL"];

    public static CurrentClientData Read(string path)
    {
        try
        {
            var build = new CurrentClientData();
            Fill(build, Record.Parse(File.ReadAllBytes(path)), "");
            build.Client.Name = Path.GetFileNameWithoutExtension(path);
            foreach (var name in Needed)
                if (typeof(ClientData).GetField(name)!.GetValue(build.Client) is not string { Length: > 0 })
                    throw new FormatException($"the field \"Client.{name}\" is missing");
            build.Client.OnValidate();
            return build;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            throw new BrandException($"The brand record {path} can't be used: {e.Message}");
        }
    }

    private static void Fill(object target, Record source, string place)
    {
        foreach (var (name, value) in source)
        {
            var field = target.GetType().GetField(name, BindingFlags.Public | BindingFlags.Instance)
                ?? throw new FormatException($"it has no field \"{place}{name}\"");
            if (value is Record nested && field.GetValue(target) is { } inner and not string)
                Fill(inner, nested, place + name + ".");
            else field.SetValue(target,
                Convert(value, field.FieldType) ?? throw new FormatException($"the field \"{place}{name}\" is no {Wanted(field.FieldType)}"));
        }
    }

    private static object? Convert(object? value, Type type) => value switch
    {
        string text when type == typeof(string) => text,
        string text when type == typeof(Color) => Color.TryHex(text, out var colour) ? colour : null,
        string text when type.IsEnum => Enum.TryParse(type, text, out var named) ? named : null,
        bool flag when type == typeof(bool) => flag,
        int number when type == typeof(int) => number,
        int or double when type == typeof(float) => (float)Values.Number(value),
        List<object?> list when type == typeof(string[]) && list.All(item => item is string) =>
            list.Cast<string>().ToArray(),
        _ => null,
    };

    private static string Wanted(Type type) =>
        type == typeof(string) ? "text" : type == typeof(bool) ? "true or false" : type == typeof(Color) ? "colour such as \"#4F0006\""
        : type == typeof(string[]) ? "list of texts" : type.IsEnum ? "one of " + string.Join(", ", Enum.GetNames(type)) : "number";
}
