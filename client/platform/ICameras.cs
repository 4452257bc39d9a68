namespace client.platform;

/// <summary>The cameras of the device.</summary>
public interface ICameras
{
    IReadOnlyList<Device> Devices { get; }

    /// <summary>Starts the camera at this place of the list; none when it can't be had.</summary>
    IFeed? Start(int index);

    /// <param name="IsFrontFacing">It looks at the player.</param>
    public sealed record Device(string Name, bool IsFrontFacing);

    /// <summary>A running camera; disposing of it stops it.</summary>
    public interface IFeed : IDisposable
    {
        /// <summary>Degrees by which its pictures must be turned clockwise.</summary>
        int RotationAngle { get; }

        bool IsVerticallyMirrored { get; }

        /// <summary>The system, or the player who was asked by it, keeps the pictures back.</summary>
        bool IsRefused { get; }

        /// <summary>The newest picture; none until the first has come.</summary>
        Texture? Read();
    }
}
