namespace client.platform.ads;

/// <summary>How a video ended.</summary>
public enum AdResult { Failed, Skipped, Finished }
