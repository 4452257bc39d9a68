using System.Collections;

namespace core.runtime.utils;

/// <summary>The keys of a map as a list.</summary>
[Given]
public static class MapUtils
{
    public static string[] keys<T>(IReadOnlyDictionary<string, T> m) => [.. m.Keys];

    public static TKey[] keysAny<TKey, T>(IReadOnlyDictionary<TKey, T> m) => [.. m.Keys];

    /// <summary>The number of items left in an iterator, which is used up.</summary>
    public static int count_keys(IEnumerator iter)
    {
        var count = 0;
        while (iter.MoveNext()) count++;
        return count;
    }
}
