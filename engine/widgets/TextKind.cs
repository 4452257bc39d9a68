namespace engine.widgets;

/// <summary>What a field takes.</summary>
public enum TextKind { Standard, Email, Password, Decimal }
