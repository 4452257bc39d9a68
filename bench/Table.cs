namespace bench;

/// <summary>Prints figures beside their limits as they come in.</summary>
public static class Table
{
    /// <summary>Returns the exit code: 1 when a limit was missed.</summary>
    public static int Print(IEnumerable<Row> rows)
    {
        Console.WriteLine($"{"",-46} {"measured",10} {"against",10} {"result",9} {"at most",9}");
        var missed = 0;
        foreach (var row in rows)
        {
            Console.WriteLine(row);
            missed += row.Missed ? 1 : 0;
        }
        Console.WriteLine(missed == 0 ? "All within their limits." : $"{missed} missed.");
        return missed == 0 ? 0 : 1;
    }
}
