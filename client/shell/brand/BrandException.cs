namespace client.shell.brand;

/// <summary>A brand record that can't be used; the message names the file and the field, in one line.</summary>
public sealed class BrandException(string message) : Exception(message);
