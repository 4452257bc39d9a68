namespace client.ui.start;

/// <summary>Where the loading screen leads.</summary>
public enum StartupAction { None, Login, GameChooser }
