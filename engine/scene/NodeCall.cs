using System.Reflection;

namespace engine.scene;

public sealed partial class Node
{
    /// <summary>
    /// Calls a public operation by name on every component that has it, with the argument if it takes one.
    /// </summary>
    public void Call(string operation, object? argument = null)
    {
        var called = false;
        foreach (var component in components.ToArray())
        {
            if (Operation(component.GetType(), operation, argument) is not { } method) continue;
            called = true;
            try
            {
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? null : [argument], null);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"in {component.GetType().Name}.{operation} of {Path}");
            }
        }
        if (!called) Log.Error($"Nothing on '{Path}' has an operation '{operation}'.");
    }

    // The one that takes the argument comes before the one that takes nothing.
    private static MethodInfo? Operation(Type type, string name, object? argument) =>
        type.GetMethods(BindingFlags.Instance | BindingFlags.Public)
            .Where(method => method.Name == name && method.GetParameters() is var takes
                && (takes.Length == 0 || (takes.Length == 1
                    && (argument == null ? !takes[0].ParameterType.IsValueType : takes[0].ParameterType.IsInstanceOfType(argument)))))
            .MaxBy(method => method.GetParameters().Length);
}
