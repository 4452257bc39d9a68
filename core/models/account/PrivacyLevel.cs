namespace core.models.account;

/// <summary>Who may join a table. The wire writes the names in lower case; never convert by position.</summary>
[Given]
public enum PrivacyLevel
{
    PRIVATE,
    FRIENDS_ONLY,
    SUBSCRIBERS_ONLY,
    PUBLIC,
}
