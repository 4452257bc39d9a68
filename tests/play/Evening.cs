namespace tests.play;

/// <summary>Runs a guest's evening on the one thread that may open windows.</summary>
public static class Evening
{
    public static void Play(Action<Guest> story, int width = 1366, int height = 768, string language = "en_US") => DisplayThread.Run(() =>
    {
        using var guest = new Guest(width, height, language);
        story(guest);
        return true;
    });
}
