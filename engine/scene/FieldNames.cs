/*
 * Reads a component's fields by reflection once Lifecycle.Build has run its build hook, even if
 * that threw, and passes the nodes held there to Name, which decides whether each takes the
 * field's name.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace engine.scene;

/// <summary>Objects without a name take that of the field which holds them.</summary>
internal static class FieldNames
{
    private static readonly ConcurrentDictionary<Type, (string Name, FieldInfo Field)[]> known = new();

    public static void Give(Component owner)
    {
        foreach (var (name, field) in known.GetOrAdd(owner.GetType(), FieldsOf))
            switch (field.GetValue(owner))
            {
                case IHasNode one:
                    Name(owner, one, name);
                    break;
                // Other sequences are skipped, since walking a lazy one would run its code.
                case IEnumerable<IHasNode?> many and (Array or System.Collections.IList):
                    // Nulls and named entries use up a number, too: if _rows holds null and then a
                    // node, that node becomes rows1.
                    var i = 0;
                    foreach (var one in many) Name(owner, one, name + i++);
                    break;
            }
    }

    private static void Name(Component owner, IHasNode? it, string name)
    {
        if (it?.Node is not { Named: false } node) return;
        // Starts at the parent, so the owner's own node and nodes outside its subtree stay
        // unnamed.
        for (var above = node.Parent; above != null; above = above.Parent)
            if (above == owner.Node)
            {
                node.Name = name;
                return;
            }
    }

    private static (string, FieldInfo)[] FieldsOf(Type type)
    {
        var all = new List<(string, FieldInfo)>();
        // GetFields omits private fields of base classes, so each level is asked by itself.
        // Derived fields come first and win if two hold the same node.
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
            foreach (var field in t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.FieldType.IsValueType && field.FieldType != typeof(string)
                    && !typeof(Delegate).IsAssignableFrom(field.FieldType))
                    all.Add((PlainName(field.Name), field));
        return [.. all];
    }

    // An auto-property's field is called <Name>k__BackingField.
    private static string PlainName(string field) =>
        field[0] == '<' && field.IndexOf('>') is > 1 and var end ? field[1..end] : field.TrimStart('_');
}
