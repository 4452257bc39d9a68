namespace engine.desktop;

/// <summary>How a file dialog ended: with a file, without one because the player cancelled, or not at all.</summary>
/// <param name="Problem">Why no dialog could be shown, in the desktop's words; null
/// when there was one.</param>
public readonly record struct FileChoice(string? Path, string? Problem = null)
{
    public bool IsUnavailable => Problem != null;
}
