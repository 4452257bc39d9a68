namespace core.models.profiles;

/// <summary>A table at which a known player sits.</summary>
public sealed class ProfileGame : CoreObject
{
    public string iname = "";
    public string ename = "";
    public string type = "";
    public string privacy_level = "";
    public int player_state;
}
