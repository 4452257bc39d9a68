namespace core.state.shop;

/// <summary>What a gift from the house contains.</summary>
public enum QueensGiftType
{
    SUBS,
    XP,
    CHIP,
    SPEC,
    BONUS_TOKEN,
}
