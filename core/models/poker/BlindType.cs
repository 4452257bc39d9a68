namespace core.models.poker;

/// <summary>The blind a seat is asked to post.</summary>
public enum BlindType
{
    BLIND_MISSED,
    BLIND_SMALL,
    BLIND_BIG,
}
