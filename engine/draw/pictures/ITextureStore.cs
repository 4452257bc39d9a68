namespace engine.draw.pictures;

/// <summary>Where uploaded textures live.</summary>
internal interface ITextureStore
{
    void Release(uint handle);

    /// <summary>The same, from any thread.</summary>
    void ReleaseLater(uint handle);
}
