namespace engine.scene.cloning;

/// <summary>Marks a private field, or a class of plain data, that a clone copies.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SceneDataAttribute : Attribute;
