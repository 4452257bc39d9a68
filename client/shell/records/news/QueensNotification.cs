/*
 * Builds description as a nested LocaleObj, while type must arrive as a QueensGiftType, since
 * Convert makes none from a number.
 */
using core.state.shop;

namespace client.shell.records.news;

/// <summary>The house gives something away.</summary>
public sealed class QueensNotification : QuorraObj
{
    public string id = "";
    public string name = "";
    public string avatar_url = "";
    public QueensGiftType type;
    public double amount;
    public LocaleObj? description;
    public string image_url = "";
    public string click_url = "";
}
