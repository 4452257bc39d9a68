namespace engine.desktop;

/// <summary>A camera that is plugged in.</summary>
public readonly record struct WebcamInfo(uint Id, string Name, bool FacesPlayer);
