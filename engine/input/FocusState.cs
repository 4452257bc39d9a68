namespace engine.input;

/// <summary>Which object of an app hears the keyboard.</summary>
internal sealed class FocusState
{
    public Node? Node { get; set; }
    public bool ByKeys { get; set; }
}
