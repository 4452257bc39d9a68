namespace tests.client.restless;

internal static class Picking
{
    public static T Pick<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];

    /// <summary>Does one of these, each as often as its weight says.</summary>
    public static void DoOne(this Random random, params (int Weight, Action Deed)[] deeds)
    {
        var lot = random.Next(deeds.Sum(deed => deed.Weight));
        deeds.First(deed => (lot -= deed.Weight) < 0).Deed();
    }
}
