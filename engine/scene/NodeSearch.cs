namespace engine.scene;

// Ways from an object to others.
public sealed partial class Node
{
    /// <summary>The first component of a kind on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T it) return it;
        return null;
    }

    /// <summary>The first component of a kind on this object or below it, hidden ones included.</summary>
    public T? Below<T>() where T : class
    {
        if (Get<T>() is { } here) return here;
        foreach (var child in ChildList)
            if (child.Below<T>() is { } it) return it;
        return null;
    }

    /// <summary>Every component of a kind on this object and below it, hidden ones included.</summary>
    public IEnumerable<T> AllBelow<T>() where T : class
    {
        foreach (var component in components)
            if (component is T it) yield return it;
        foreach (var child in ChildList)
            foreach (var it in child.AllBelow<T>()) yield return it;
    }

    /// <summary>The nearest component of a kind on this object or above it.</summary>
    public T? Above<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } it) return it;
        return null;
    }

    /// <summary>The object at a path such as "Icon/Text" below this one, hidden ones included.</summary>
    public Node? Find(string path)
    {
        var cut = path.IndexOf('/');
        var first = cut < 0 ? path : path[..cut];
        foreach (var child in ChildList)
        {
            if (child.Name != first) continue;
            if (cut < 0) return child;
            if (child.Find(path[(cut + 1)..]) is { } it) return it;
        }
        return null;
    }

    /// <summary>The component at a path below this object, which must be there.</summary>
    public T Child<T>(string path) where T : class
    {
        var node = Find(path) ?? throw new KeyNotFoundException(
            $"'{Name}' has no '{path}'; it has: {string.Join(", ", ChildList.Select(child => child.Name))}");
        return node as T ?? node.Get<T>() ?? throw new KeyNotFoundException(
            $"'{path}' of '{Name}' is no {typeof(T).Name}; it has: " + string.Join(", ", node.components.Select(part => part.GetType().Name)));
    }
}
