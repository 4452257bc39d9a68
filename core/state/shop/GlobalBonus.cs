namespace core.state.shop;

/// <summary>Extra chips on every purchase while a campaign lasts.</summary>
public sealed class GlobalBonus : CoreObject
{
    /// <summary>When the server spoke of it; <see cref="secs_left"/> counts from there.</summary>
    public DateTime created;
    public int percent;
    public int secs_left;
}
