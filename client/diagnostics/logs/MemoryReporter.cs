using System.Globalization;

namespace client.diagnostics.logs;

/// <summary>Notes the memory in use whenever it has moved, and draws its course for a tester's report.</summary>
public sealed class MemoryReporter : Singleton<MemoryReporter>
{
    private const float REPORT_INTERVAL = 5, NotableChange = 0.05f;
    private const int GraphWidth = 780, GraphTop = 20, GraphHeight = 580, MostReports = 2048;

    private static readonly string svg = string.Join('\n',
        """<?xml version="1.0" encoding="utf-8" standalone="yes"?>""",
        """<!DOCTYPE svg PUBLIC "-//W3C//DTD SVG 1.1//EN" "http://www.w3.org/Graphics/SVG/1.1/DTD/svg11.dtd">""",
        """<svg xmlns="http://www.w3.org/2000/svg" version="1.1" width="800" height="600">""",
        '\t' + """<text x="20" y="300" fill="blue">UHS</text>""",
        '\t' + """<text x="20" y="320" fill="red">MHS</text>""",
        '\t' + """<text x="20" y="340" fill="green">MUS</text>""",
        "\t",
        '\t' + """<text x="0" y="580">Min: {MINIMUM}</text>""",
        '\t' + """<text x="0" y="20">Max: {MAXIMUM}</text>""",
        "\t",
        '\t' + """<polyline points="{UHSPOINTS}" style="fill:none;stroke:blue;stroke-width:1" />""",
        '\t' + """<polyline points="{MHSPOINTS}" style="fill:none;stroke:red;stroke-width:1" />""",
        '\t' + """<polyline points="{MUSPOINTS}" style="fill:none;stroke:green;stroke-width:1" />""",
        "</svg>");

    private List<MemoryReport> reports = [];
    private long uhs, mhs, mus, min = uint.MaxValue, max;
    private float lastReport;

    /// <summary>Where the figures come from.</summary>
    public Func<MemoryReport> Measure { get; set; } = MemoryReport.Take;

    /// <summary>The graph as an SVG document, all in ASCII; null until there are two samples.</summary>
    public string? GetSVG() => reports.Count < 2 ? null : svg
        .Replace("{MINIMUM}", min.ToString("N0", CultureInfo.InvariantCulture))
        .Replace("{MAXIMUM}", max.ToString("N0", CultureInfo.InvariantCulture))
        .Replace("{UHSPOINTS}", Points(report => report.UHS))
        .Replace("{MHSPOINTS}", Points(report => report.MHS))
        .Replace("{MUSPOINTS}", Points(report => report.MUS));

    protected override void OnFrame()
    {
        if ((float)Clock.Now - lastReport <= REPORT_INTERVAL) return;
        lastReport = (float)Clock.Now;
        var report = Measure();
        if (!HasMoved(uhs, report.UHS) && !HasMoved(mhs, report.MHS) && !HasMoved(mus, report.MUS)) return;
        (uhs, mhs, mus) = report;
        if (reports.Count == MostReports) reports = [.. reports.Where((_, i) => i % 2 == 0)];
        reports.Add(report);
        min = Math.Min(Math.Min(min, uhs), Math.Min(mhs, mus));
        max = Math.Max(Math.Max(max, uhs), Math.Max(mhs, mus));
    }

    private static bool HasMoved(long before, long now) => Math.Abs(before - now) > before * NotableChange;

    // At most one point for each pixel of the width.
    private string Points(Func<MemoryReport, long> figure)
    {
        var step = (reports.Count + GraphWidth - 1) / GraphWidth;
        return string.Join(' ', reports.Where((_, i) => i % step == 0).Select(report =>
        {
            var x = (int)MathF.Round(report.Timestamp / reports[^1].Timestamp * GraphWidth);
            var y = (int)MathF.Round(GraphTop + (max - figure(report)) / (float)(max - min) * GraphHeight);
            return string.Create(CultureInfo.InvariantCulture, $"{x},{y}");
        }));
    }
}
