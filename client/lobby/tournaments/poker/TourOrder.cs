namespace client.lobby.tournaments.poker;

/// <summary>How the columns of the two tournament lists compare their rows, upwards.</summary>
public static class TourOrder
{
    private static readonly Comparison<TourListItemObj>
        name = (a, b) => string.Compare(a.LocalizedName, b.LocalizedName, StringComparison.InvariantCultureIgnoreCase),
        start = (a, b) => Nullable.Compare(a.start_date, b.start_date),
        buyIn = (a, b) => Fee(a).CompareTo(Fee(b)),
        players = (a, b) => a.TotalPlayers().CompareTo(b.TotalPlayers()),
        speed = (a, b) => string.CompareOrdinal(a.speed_type.getTag(), b.speed_type.getTag()),
        state = (a, b) => string.CompareOrdinal(a.state.getTag(), b.state.getTag());

    private static readonly Comparison<TourListItemObj>[]
        scheduled = [Then(name, start), Then(start, name), buyIn, players, speed, state],
        sitngo = [Then(name, buyIn), buyIn, players, speed, state];

    /// <summary>None for a column that the list doesn't have.</summary>
    public static Comparison<TourListItemObj>? Of(bool isScheduled, int column) =>
        (isScheduled ? scheduled : sitngo).ElementAtOrDefault(column);

    private static double Fee(TourListItemObj tour) =>
        tour.entry_fee is { } fee ? fee.prize_pool + fee.house_fee : 0;

    private static Comparison<TourListItemObj> Then(Comparison<TourListItemObj> first,
        Comparison<TourListItemObj> second) =>
        (a, b) => first(a, b) is not 0 and var order ? order : second(a, b);
}
