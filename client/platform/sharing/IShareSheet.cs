namespace client.platform.sharing;

/// <summary>Hands a file to whatever the player wants to pass it on with.</summary>
public interface IShareSheet
{
    /// <summary>A file that can't be read or stored raises an <see cref="IOException"/>.</summary>
    void Share(string file, string subject, string text);
}
