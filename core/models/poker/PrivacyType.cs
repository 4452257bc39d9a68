namespace core.models.poker;

/// <summary>Who may join a player's own table, in the order it is offered. Never convert by position.</summary>
public enum PrivacyType
{
    PUBLIC,
    FRIENDS_ONLY,
    SUBSCRIBERS_ONLY,
    PRIVATE,
}
