namespace client.shell.records;

/// <summary>
/// A record that takes a core object's values as they are, without the conversions of
/// <see cref="QuorraObj"/>. What the source lacks becomes empty.
/// </summary>
[Given]
public abstract class QuorraObj2
{
    public virtual void Initialize(object? source)
    {
        if (source is not CoreObject values)
            throw new InvalidCastException($"Can't convert non-quorra class ({source?.GetType().Name}) to QuorraObj ({GetType().Name})!");
        foreach (var field in GetType().GetFields().Where(field => !field.IsStatic))
            field.SetValue(this, values.Get(field.Name));
    }
}
