namespace engine.layout;

/// <summary>A component that knows which size its object would like to have.</summary>
public interface IWish
{
    /// <summary>A side of 0 has no wish. The height may depend on the width that the object has now.</summary>
    Vector2 Wish { get; }
}
