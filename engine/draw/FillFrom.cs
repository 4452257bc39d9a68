namespace engine.draw;

/// <summary>Where a picture that is shown in part begins. Round goes clockwise from the top.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Round }
