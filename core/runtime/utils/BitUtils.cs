namespace core.runtime.utils;

/// <summary>Single bits of an integer; the index counts modulo 32.</summary>
[Given]
public static class BitUtils
{
    public static int set(int i, int idx) => i | 1 << idx;

    public static int clear(int i, int idx) => i & ~(1 << idx);

    public static int toggle(int i, int idx) => i ^ 1 << idx;

    public static bool check(int i, int idx) => (i & 1 << idx) != 0;
}
