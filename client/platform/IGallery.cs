namespace client.platform;

/// <summary>Lets the player choose one of their own pictures.</summary>
public interface IGallery
{
    /// <summary>Opens the choice; the picture comes cropped to a square.</summary>
    void Browse(IListener listener);

    /// <summary>Hears on the main thread what came of it.</summary>
    public interface IListener
    {
        /// <summary>A picture was chosen; it is loaded next.</summary>
        void OnBrowseImage(string path, PictureOrientation orientation);

        void OnBrowseLoad(string path, Texture texture, PictureOrientation orientation);

        void OnBrowseCancel();

        /// <param name="message">What went wrong, in the player's language.</param>
        void OnBrowseError(string message);
    }
}
