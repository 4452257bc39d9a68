namespace core.runtime.graphics;

/// <summary>A name that other builds know; pictures are read by the engine.</summary>
[Given]
public sealed class PNGDecoder;
