namespace engine.draw.rendering;

/// <summary>Pieces that one texture serves.</summary>
internal readonly record struct DrawCall(Texture Texture, int FirstCorner, int Corners);
