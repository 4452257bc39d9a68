using System.Runtime.CompilerServices;

namespace core.runtime;

/// <summary>
/// The core's enumerations: their names are wire texts and event names, their positions are wire numbers.
/// An enumeration whose values carry an argument is a class of records instead.
/// </summary>
public static class Enums
{
    /// <summary>A value's name, the text that stands for it everywhere; never allocates.</summary>
    public static string getTag<T>(this T value) where T : struct, Enum
    {
        var at = Unsafe.SizeOf<T>() == 4 ? Unsafe.As<T, int>(ref value) : -1;
        return (uint)at < (uint)Names<T>.InOrder.Length ? Names<T>.InOrder[at] : value.ToString();
    }

    /// <summary>The value at a position; null outside the enumeration.</summary>
    public static T? FromIndex<T>(int? index) where T : struct, Enum =>
        index is { } at && (uint)at < (uint)Names<T>.Values.Length ? Names<T>.Values[at] : null;

    /// <summary>The value of that exact name; null when there is none.</summary>
    public static T? FromTag<T>(string? tag) where T : struct, Enum =>
        tag != null && Names<T>.ByName.TryGetValue(tag, out var value) ? value : null;

    private static class Names<T> where T : struct, Enum
    {
        public static readonly T[] Values = Enum.GetValues<T>();
        public static readonly Dictionary<string, T> ByName = Values.ToDictionary(value => value.ToString());

        // Empty when the numbers don't run from 0 without a gap: then a position says nothing.
        public static readonly string[] InOrder =
            Values.Select((value, i) => Convert.ToInt64(value) == i).All(same => same) ? [.. Values.Select(value => value.ToString())] : [];
    }
}
