namespace client.platform;

/// <summary>How a picture lies in its file.</summary>
public enum PictureOrientation { Upright, UpsideDown, TurnedLeft, TurnedRight, Mirrored, UpsideDownMirrored, TurnedLeftMirrored, TurnedRightMirrored }
