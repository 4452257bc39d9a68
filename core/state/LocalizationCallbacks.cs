namespace core.state;

/// <summary>The one event of <see cref="Localization"/>.</summary>
public enum LocalizationCallbacks
{
    LANGUAGE_CHANGE,
}
