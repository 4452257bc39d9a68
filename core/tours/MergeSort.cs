namespace core.tours;

/// <summary>
/// A stable sort that ends whatever the comparison says. The library's own may give up on tournaments:
/// their order is no total one, since a start date only counts between two items that have one.
/// </summary>
internal static class MergeSort
{
    public static List<T> Sorted<T>(IReadOnlyList<T> items, Comparison<T> compare)
    {
        T[] from = [.. items], to = new T[from.Length];
        for (var width = 1; width < from.Length; width *= 2)
        {
            for (var start = 0; start < from.Length; start += 2 * width)
                Merge(from, to, start, width, compare);
            (from, to) = (to, from);
        }
        return [.. from];
    }

    private static void Merge<T>(T[] from, T[] to, int start, int width, Comparison<T> compare)
    {
        int left = start, middle = Math.Min(start + width, from.Length);
        int right = middle, end = Math.Min(start + 2 * width, from.Length);
        for (var at = start; at < end; at++)
            to[at] = right == end || (left < middle && compare(from[left], from[right]) <= 0)
                ? from[left++]
                : from[right++];
    }
}
