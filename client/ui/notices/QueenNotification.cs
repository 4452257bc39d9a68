namespace client.ui.notices;

/// <summary>A gift from the house: who got it, and what it is.</summary>
public sealed class QueenNotification : Notification
{
    public string Text2 = "";

    /// <summary>In seconds.</summary>
    public float Duration;

    public Sprite? ProfilePic;
    public string UserID = "";

    public QueenNotification(string id, float duration, string text1, string text2, Sprite? picture) =>
        (UserID, Duration, Text, Text2, Icon1) = (id, duration, text1, text2, picture);
}
