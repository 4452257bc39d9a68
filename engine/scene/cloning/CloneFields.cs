using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace engine.scene.cloning;

/// <summary>Which fields of a class a clone takes over.</summary>
internal static class CloneFields
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> components = new(), records = new();

    /// <summary>
    /// Public fields, public auto-properties, and what is marked with <see cref="SceneDataAttribute"/>.
    /// </summary>
    public static FieldInfo[] Of(Type component) => components.GetOrAdd(component, static type =>
        [.. Hierarchy(type, typeof(Component)).SelectMany(part => part.GetFields(Own)).Where(IsSceneData)]);

    public static FieldInfo[] All(Type record) => records.GetOrAdd(record, static type =>
        [.. Hierarchy(type, typeof(object)).SelectMany(part => part.GetFields(Own))]);

    /// <summary>The objects and components that a lambda has captured; none for anything else.</summary>
    public static IEnumerable<IHasNode> Captured(object? target) => target == null || !IsClosure(target.GetType()) ? []
        : All(target.GetType()).Select(field => field.GetValue(target)).SelectMany(value => value is IHasNode it ? [it] : Captured(value));

    private static bool IsClosure(Type type) =>
        type.IsDefined(typeof(CompilerGeneratedAttribute), false) && type.Name.StartsWith("<>c__", StringComparison.Ordinal);

    private static bool IsSceneData(FieldInfo field)
    {
        if (field.IsPublic || field.IsDefined(typeof(SceneDataAttribute))) return true;
        // The hidden field of an auto-property. One that only the class itself can
        // set tells what it does at the moment.
        if (field.Name[0] != '<' || !field.Name.EndsWith(">k__BackingField", StringComparison.Ordinal))
            return false;
        var property = field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], Own);
        return property != null
            && ((property.GetMethod is { IsPublic: true } && property.SetMethod is null or { IsPublic: true })
            || property.IsDefined(typeof(SceneDataAttribute)));
    }

    private static IEnumerable<Type> Hierarchy(Type type, Type end)
    {
        for (var part = type; part != null && part != end; part = part.BaseType) yield return part;
    }
}
