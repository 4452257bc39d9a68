namespace client.shell.brand;

/// <summary>How a brand's players share pictures of their tables.</summary>
public enum ScreenshotShareType { Native, ServerBased }
