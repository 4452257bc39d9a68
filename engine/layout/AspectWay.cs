namespace engine.layout;

/// <summary>Which side follows which. Inside and Cover take both from the parent.</summary>
public enum AspectWay { WidthFromHeight, HeightFromWidth, Inside, Cover }
