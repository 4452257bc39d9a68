namespace client.shell.behaviours;

/// <summary>Tells a scene's editor which texts a setting may have.</summary>
[Given]
[AttributeUsage(AttributeTargets.Field)]
public sealed class StringOptionsAttribute(params string[] options) : Attribute
{
    public string[] Options { get; } = options;
}
