namespace engine.scene;

/// <summary>
/// A component that moves things by time: called after the routines and before the layout, while it is on.
/// </summary>
public interface IMoves
{
    void Move();
}
