namespace core.state.catalogue;

/// <summary>A language the service offers, named in itself.</summary>
public sealed class LanguageInfo : CoreObject
{
    public string? icon;
    public string lang = "";
    public string? name;
}
