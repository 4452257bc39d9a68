namespace client.ui.notices;

/// <summary>A gift from the house: who got it, and what it is.</summary>
public sealed class QueenNotification : Notification
{
    private readonly Wording what;

    public string Text2 => what.Text;

    /// <summary>In seconds.</summary>
    public float Duration;

    public Sprite? ProfilePic;
    public string UserID = "";

    public QueenNotification(string id, float duration, Wording who, Wording what, Sprite? picture) =>
        (UserID, Duration, Words, this.what, Icon1) = (id, duration, who, what, picture);
}
