using System.Collections.Concurrent;
using System.Reflection;

namespace engine.scene;

/// <summary>Which of the hooks that cost time in every frame a class of components really has.</summary>
internal sealed record HookSet(bool Frames, bool Starts, bool Resizes)
{
    private static readonly ConcurrentDictionary<Type, HookSet> known = new();

    public static HookSet Of(Component component) => known.GetOrAdd(component.GetType(), static type =>
        new HookSet(Has(type, "OnFrame"), Has(type, "OnStarted"), Has(type, "OnResized")));

    private static bool Has(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
