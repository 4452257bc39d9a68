namespace client.shell.behaviours;

/// <summary>One call of an <see cref="AnimationSendMessage"/>.</summary>
/// <param name="Path">The object that is meant: below the animated one, or by its name in any scene.</param>
/// <param name="Child">Whether it lies below the animated one.</param>
public sealed record StateMessage(string Path, string FunctionName, object? Param = null, bool Child = true);
