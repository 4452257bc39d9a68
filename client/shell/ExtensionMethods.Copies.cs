using System.Collections;
using System.Reflection;

namespace client.shell;

// Copies of components, and the core's lists as plain ones.
public static partial class ExtensionMethods
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Puts a new component on an object that is set like another one.</summary>
    public static T AddComponent<T>(this Node go, T toAdd) where T : Component =>
        go.Add((Component)Activator.CreateInstance(toAdd.GetType())!).GetCopyOf(toAdd)!;

    /// <summary>
    /// Takes over what the other one's class itself declares; null when the two are not of one class.
    /// </summary>
    public static T? GetCopyOf<T>(this Component comp, T other) where T : Component
    {
        var type = comp.GetType();
        if (type != other.GetType()) return null;
        foreach (var property in type.GetProperties(Declared).Where(property => property is { CanRead: true, CanWrite: true }))
            try
            {
                property.SetValue(comp, property.GetValue(other));
            }
            catch (Exception error) when (error is TargetInvocationException or TargetParameterCountException)
            {
                // Its field follows below.
            }
        // What is read-only is a component's own working memory, which two must not share.
        foreach (var field in type.GetFields(Declared).Where(field => !field.IsInitOnly))
            field.SetValue(comp, field.GetValue(other));
        return (T)comp;
    }

    [Given] public static Vector3 Clone(this Vector3 v) => v;

    [Given] public static Quaternion Clone(this Quaternion q) => q;

    /// <summary>Where the table of this instance name stands in a list; -1 when it isn't there.</summary>
    [Given]
    public static int IndexOf(IEnumerable<CoreObject> arr, string iname) =>
        arr.ToList().FindIndex(item => iname.Equals(item.Get("iname")));

    /// <summary>The elements of a core list as texts.</summary>
    [Given]
    public static List<string> ToList(IEnumerable arr) =>
        [.. arr.Cast<object?>().Select(item => Values.Text(item) ?? "")];
}
