using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace core.runtime;

/// <summary>
/// Anything in the core whose fields can be read and written by name: every model,
/// and <see cref="Record"/> itself.
/// </summary>
public abstract class CoreObject
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, MemberInfo>> Members = new();

    /// <summary>Whether the object carries a field of that name.</summary>
    public virtual bool Has(string name) => MembersOf(GetType()).ContainsKey(name);

    /// <summary>The value of the named field; null when there is none.</summary>
    public virtual object? Get(string name) => MembersOf(GetType()).GetValueOrDefault(name) switch
    {
        FieldInfo field => field.GetValue(this),
        PropertyInfo property => property.GetValue(this),
        _ => null,
    };

    /// <summary>
    /// Writes the named field, converted to the field's own type; false when there
    /// is none that can be written.
    /// </summary>
    public virtual bool Set(string name, object? value)
    {
        switch (MembersOf(GetType()).GetValueOrDefault(name))
        {
            case FieldInfo { IsInitOnly: false } field:
                field.SetValue(this, Convert(value, field.FieldType));
                return true;
            case PropertyInfo { CanWrite: true } property:
                property.SetValue(this, Convert(value, property.PropertyType));
                return true;
            default:
                return false;
        }
    }

    private static Dictionary<string, MemberInfo> MembersOf(Type type) => Members.GetOrAdd(type, static t =>
    {
        var found = new Dictionary<string, MemberInfo>();
        foreach (var field in t.GetFields(BindingFlags.Public | BindingFlags.Instance))
            found[field.Name] = field;
        foreach (var property in t.GetProperties(BindingFlags.Public | BindingFlags.Instance))
            if (property.GetIndexParameters().Length == 0) found[property.Name] = property;
        return found;
    });

    private static object? Convert(object? value, Type to)
    {
        var target = Nullable.GetUnderlyingType(to) ?? to;
        if (value == null) return to == target && to.IsValueType ? Activator.CreateInstance(to) : null;
        if (target.IsInstanceOfType(value)) return value;
        if (target == typeof(string)) return Values.Text(value);
        if (target == typeof(bool)) return Values.Flag(value);
        if (target == typeof(double)) return Values.Number(value);
        if (target == typeof(int)) return Values.Integer(value) ?? 0;
        if (target == typeof(uint)) return unchecked((uint)(Values.Integer(value) ?? 0));
        if (target.IsEnum) return value is string name
            ? Enum.Parse(target, name)
            : Enum.ToObject(target, value);
        return System.Convert.ChangeType(value, target, CultureInfo.InvariantCulture);
    }
}
