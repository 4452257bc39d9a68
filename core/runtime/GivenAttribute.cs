namespace core.runtime;

/// <summary>Other builds and tools count on this, and on all members of a class so marked: it stays, whoever calls it here.</summary>
[AttributeUsage(AttributeTargets.All, Inherited = false)]
public sealed class GivenAttribute : Attribute;
