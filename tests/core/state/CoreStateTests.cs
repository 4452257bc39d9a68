using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using core.net;
using core.runtime;
using core.state;

namespace tests.core.state;

public class CoreStateTests
{
    // How many events are on their way, and what both ends of a connection agree on for good.
    private static readonly string[] Kept = ["walks", nameof(Packet.LengthMask)];

    /// <summary>Whoever adds a static field and forgets it in the reset finds out here.</summary>
    [Fact]
    public void One_call_resets_every_process_wide_field()
    {
        CoreState.Reset();
        var fresh = Shot();
        foreach (var field in Fields()) field.SetValue(null, Other(field));
        Assert.NotEqual(fresh, Shot());
        CoreState.Reset();
        Assert.Empty(Shot().Except(fresh));

        // What the compiler keeps for itself has names that nobody can write.
        IEnumerable<FieldInfo> Fields() => typeof(CoreState).Assembly.GetTypes()
            .Where(type => !type.IsGenericType && !type.FullName!.Contains('<'))
            .SelectMany(store => store.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(field => !field.IsInitOnly && !field.IsLiteral && !Kept.Any(field.Name.Contains));
        List<string> Shot() => [.. Fields().Select(field => $"{field.DeclaringType!.Name}.{field.Name} = {Look(field.GetValue(null))}")];
    }

    private static string? Look(object? value) => value switch
    {
        ICollection many => many.Count + " in " + value.GetType().Name,
        Delegate hook => hook.Method.Name,
        _ => Values.Text(value),
    };

    private static object? Other(FieldInfo field)
    {
        if (field.FieldType.IsSubclassOf(typeof(Delegate))) return Any(field.FieldType);
        var value = field.GetValue(null);
        switch (value)
        {
            case bool flag: return !flag;
            case string text: return text + "!";
            case Enum tag: return Enum.ToObject(field.FieldType, Convert.ToInt32(tag) + 1);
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

    private static object Any(Type type) =>
        type == typeof(string) ? "!"
        : type.IsSubclassOf(typeof(Delegate)) ? Idle(type, type.GetMethod("Invoke")!)
        : RuntimeHelpers.GetUninitializedObject(type);

    private static Delegate Idle(Type hook, MethodInfo call) =>
        Expression.Lambda(hook, Expression.Default(call.ReturnType),
            call.GetParameters().Select(one => Expression.Parameter(one.ParameterType))).Compile();
}
