using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace client.shell.records;

/// <summary>
/// What a view shows of something in the core: fields of fixed types, copied in one
/// step from a core object with fields of the same names.
/// </summary>
/// <example><code>var pack = QuorraObj.From&lt;PaymentPackageObj&gt;(message.data);</code></example>
public abstract class QuorraObj
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> Fields = new();

    /// <summary>Where it was copied from.</summary>
    public CoreObject? quorraThis { get; private set; }

    /// <summary>A new record, filled from a core object.</summary>
    public static T From<T>(object? source) where T : QuorraObj, new()
    {
        var record = new T();
        record.Initialize(source);
        return record;
    }

    /// <summary>New records of a kind, one for each element of a core list.</summary>
    public static T[] GetArray<T>(IEnumerable array) where T : QuorraObj, new() =>
        (T[])List(array, typeof(T));

    /// <summary>
    /// Copies the source. What it lacks keeps its value; a value of the wrong kind raises an
    /// <see cref="InvalidCastException"/>.
    /// </summary>
    public virtual void Initialize(object? source)
    {
        quorraThis = source as CoreObject
            ?? throw new InvalidCastException($"A {GetType().Name} can't be made from {source?.GetType().Name ?? "nothing"}");
        foreach (var field in Fields.GetOrAdd(GetType(), FieldsOf))
            if (quorraThis.Get(field.Name) is { } value)
                field.SetValue(this, Convert(value, field.FieldType, field.Name));
    }

    /// <summary>Calls an operation of the core object that this was copied from.</summary>
    [Given]
    public object? Call(string name, params object?[] arguments)
    {
        var source = quorraThis ?? throw new InvalidOperationException($"This {GetType().Name} has not been filled");
        if (source.Get(name) is Delegate function) return function.DynamicInvoke(arguments);
        const BindingFlags Operation = BindingFlags.InvokeMethod | BindingFlags.Public | BindingFlags.Instance;
        return source.GetType().InvokeMember(name, Operation, null, source, arguments, CultureInfo.InvariantCulture);
    }

    // The own ones first, then those of each base.
    private static FieldInfo[] FieldsOf(Type type)
    {
        var fields = new List<FieldInfo>();
        for (var at = type; at != typeof(QuorraObj); at = at.BaseType!)
            fields.AddRange(at.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly));
        return [.. fields];
    }

    private static object Convert(object value, Type type, string name)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsInstanceOfType(value)) return value;
        if (type.IsSubclassOf(typeof(QuorraObj))) return Nested(value, type);
        if (type.IsGenericType && value is IDictionary map)
            return Map(map.Keys.Cast<object>().Select(key => (key, map[key])), type);
        if (type.IsGenericType && value is Record record)
            return Map(record.Select(entry => ((object)entry.Key, entry.Value)), type);
        if (value is IEnumerable list and not (string or CoreObject) && type.IsArray)
            return List(list, type.GetElementType()!);
        if (value is int or uint or long or double or float)
        {
            var number = Values.Number(value);
            if (type == typeof(double)) return number;
            // A colour of -1 has all its bits set.
            if (type == typeof(int)) return unchecked((int)(long)number);
            if (type == typeof(uint)) return unchecked((uint)(long)number);
        }
        throw new InvalidCastException($"\"{name}\" takes a {type.Name}, not a {value.GetType().Name}");
    }

    private static object Nested(object value, Type type)
    {
        var record = (QuorraObj)Activator.CreateInstance(type)!;
        record.Initialize(value);
        return record;
    }

    private static Array List(IEnumerable list, Type element)
    {
        var items = list.Cast<object?>().ToArray();
        var array = Array.CreateInstance(element, items.Length);
        for (var i = 0; i < items.Length; i++)
            if (items[i] is { } item) array.SetValue(Convert(item, element, element.Name), i);
        return array;
    }

    private static object Map(IEnumerable<(object Key, object? Value)> entries, Type type)
    {
        var copy = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var (key, value) in entries) copy[key] = value == null
            ? null
            : Convert(value, type.GetGenericArguments()[1], type.Name);
        return copy;
    }
}
