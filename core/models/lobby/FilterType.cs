namespace core.models.lobby;

/// <summary>How a filter or a sort key of a game list compares the rows' values.</summary>
public enum FilterType
{
    NUMERIC,
    DATE,
    BOOL,
    STRING,
    REGEXP,
    DYNAMIC,
}
