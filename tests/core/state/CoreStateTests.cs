using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using core.models;
using core.models.players;
using core.models.poker;
using core.runtime;
using core.state;
using core.state.catalogue;

namespace tests.core.state;

public class CoreStateTests
{
    /// <summary>Whoever adds a static field and forgets it in the reset finds out here.</summary>
    [Fact]
    public void One_call_resets_every_process_wide_field()
    {
        Type[] stores = [typeof(Global), typeof(GameManager), typeof(Localization), typeof(GameAsset), typeof(Player), typeof(GameCore), typeof(TexasHoldem)];
        CoreState.Reset();
        var fresh = Shot();
        foreach (var field in Fields()) field.SetValue(null, Other(field));
        Assert.NotEqual(fresh, Shot());
        CoreState.Reset();
        Assert.Equal(fresh, Shot());

        IEnumerable<FieldInfo> Fields() => stores
            .SelectMany(store => store.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(field => !field.IsInitOnly && !field.IsLiteral);
        List<string> Shot() => [.. Fields().Select(field => $"{field.DeclaringType!.Name}.{field.Name} = {Look(field.GetValue(null))}")];
    }

    private static string? Look(object? value) => value is ICollection many ? many.Count + " in " + value.GetType().Name : Values.Text(value);

    private static object? Other(FieldInfo field)
    {
        var value = field.GetValue(null);
        switch (value)
        {
            case bool flag: return !flag;
            case string text: return text + "!";
            case IConvertible number: return Convert.ChangeType(Convert.ToDouble(number) + 1, field.FieldType);
            case IDictionary map:
                map.Add(Any(map.GetType().GetGenericArguments()[0]), Any(map.GetType().GetGenericArguments()[1]));
                return map;
            case IList list:
                list.Add(Any(list.GetType().GetGenericArguments()[0]));
                return list;
            case null when field.FieldType == typeof(string): return "!";
            case null when Nullable.GetUnderlyingType(field.FieldType) is { } type: return Activator.CreateInstance(type);
            default: return value;
        }
    }

    private static object Any(Type type) => type == typeof(string) ? "!" : RuntimeHelpers.GetUninitializedObject(type);
}
