namespace client.lobby.chooser;

/// <summary>Where the lobby's advertisement button is on its way.</summary>
public enum AdButtonAnimationState { Visible, Invisible, AnimatingIn, AnimatingOut }
