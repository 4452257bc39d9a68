namespace engine.draw;

/// <summary>A piece of a texture, in pixels from its upper left corner.</summary>
internal readonly record struct Patch(Texture Texture, int X, int Y, int Width, int Height);
