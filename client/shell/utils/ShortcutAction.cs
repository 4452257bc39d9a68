namespace client.shell.utils;

/// <summary>What a shortcut does, and whether only once.</summary>
public readonly record struct ShortcutAction(Action Action, bool RemoveAfterInvoke);
