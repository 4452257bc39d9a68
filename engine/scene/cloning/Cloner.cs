using System.Collections;
using System.Reflection;

namespace engine.scene.cloning;

/// <summary>
/// Copies a subtree as it is now. What leads to a part of it leads to the copy of that part afterwards,
/// everything else stays. No setter runs and no event fires.
/// </summary>
internal sealed class Cloner
{
    // Old objects and components with their copies; lists and records that were copied on the way, too.
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    private readonly Node original;

    public Cloner(Node original)
    {
        this.original = original;
        Copy = CopyTree(original);
        foreach (var (old, copy) in copies.ToArray())
            if (old is Component from) CopyFields(from, (Component)copy);
    }

    public Node Copy { get; }

    private Node CopyTree(Node from)
    {
        from.BuildAll();
        var to = new Node();
        copies[from] = to;
        foreach (var component in from.ComponentList)
        {
            var copy = (Component)Make(component.GetType());
            // What it describes is copied, so it isn't built again.
            copy.Built = true;
            copies[component] = copy;
            to.Adopt(copy);
        }
        foreach (var child in from.ChildList) CopyTree(child).SetParent(to);
        to.CopyFrom(from);
        return to;
    }

    private static object Make(Type type)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var maker = type.GetConstructors(any).Where(maker => maker.GetParameters().All(parameter => parameter.IsOptional))
            .MinBy(maker => maker.GetParameters().Length)
            ?? throw new InvalidOperationException($"A {type.Name} can't be copied: it has no constructor without parameters.");
        return maker.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. maker.GetParameters().Select(parameter => parameter.DefaultValue)], null);
    }

    private void CopyFields(Component from, Component to)
    {
        to.CopyEnabled(from);
        foreach (var field in CloneFields.Of(from.GetType()))
        {
            var value = field.GetValue(from);
            if (value is SignalBase signal) CopyListeners(signal, field.GetValue(to) as SignalBase, from);
            else if (!field.IsInitOnly || !IsSame(value, field.GetValue(to))) field.SetValue(to, CopyValue(value, from));
        }
    }

    private static bool IsSame(object? a, object? b) =>
        ReferenceEquals(a, b) || (a is ValueType && a.Equals(b));

    private object? CopyValue(object? value, Component owner)
    {
        switch (value)
        {
            case null or string: return value;
            case Delegate call: return CopyCall(call, owner);
        }
        if (copies.TryGetValue(value, out var known)) return known;
        var type = value.GetType();
        if (type.IsPrimitive || type.IsEnum || value is IHasNode) return value;
        if (value is Array array) return CopyArray(array, owner);
        if (value is IList { IsFixedSize: false } list && type.IsGenericType
            && type.GetGenericTypeDefinition() == typeof(List<>))
            return CopyList(list, owner);
        return type.IsDefined(typeof(SceneDataAttribute), true) ? CopyRecord(value, type, owner) : value;
    }

    private Array CopyArray(Array from, Component owner)
    {
        var to = (Array)from.Clone();
        copies[from] = to;
        if (from.Rank == 1 && !from.GetType().GetElementType()!.IsPrimitive)
            for (var i = 0; i < from.Length; i++) to.SetValue(CopyValue(from.GetValue(i), owner), i);
        return to;
    }

    private IList CopyList(IList from, Component owner)
    {
        var to = (IList)Activator.CreateInstance(from.GetType())!;
        copies[from] = to;
        foreach (var item in from) to.Add(CopyValue(item, owner));
        return to;
    }

    private object CopyRecord(object from, Type type, Component owner)
    {
        var to = copy(from);
        if (!type.IsValueType) copies[from] = to;
        foreach (var field in CloneFields.All(type))
            field.SetValue(to, CopyValue(field.GetValue(from), owner));
        return to;
    }

    private static readonly Func<object, object> copy =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    private void CopyListeners(SignalBase from, SignalBase? to, Component owner)
    {
        if (to != null) to.Bound = [.. from.Bound.Select(call => CopyCall(call, owner))];
    }

    // A method of a part is bound to the copy of that part. A lambda keeps what it
    // captured, which no copy can change.
    private Delegate CopyCall(Delegate call, Component owner)
    {
        if (call.Target is not { } target) return call;
        if (copies.TryGetValue(target, out var copy)) return call.Method.CreateDelegate(call.GetType(), copy);
        if (CloneFields.Captured(target).FirstOrDefault(copies.ContainsKey) is { } part)
            throw new InvalidOperationException($"'{original.Path}' can't be copied: a listener of {owner.GetType().Name} of '{owner.Node.Path}' "
                + $"is a lambda that captured '{part.Node.Path}', which would lead to the original. Add it in OnCreated, or bind a method.");
        return call;
    }
}
