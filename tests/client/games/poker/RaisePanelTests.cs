/*
 * Tests the raise panel alone, without a table: which amounts its pile of chips offers, how a
 * wanted amount is fitted to the range, and how buttons and pointer move the value. The
 * constructor puts a fresh panel on a canvas, and Setup gives it range and step before a test sets
 * a value.
 */
using client.games.poker.actions;

namespace tests.client.games.poker;

public sealed class RaisePanelTests : IDisposable
{
    private readonly App app = new(new DisplayChecked());
    private readonly RaisePanel panel = new();

    public RaisePanelTests()
    {
        Scenes.Add(Canvas(panel));
        app.Step(0.1f);
    }

    public void Dispose() => app.Dispose();

    /// <summary>
    /// No row has more than 24 amounts. From 0 to 235 by 10 just fits, with 235 in place of 230,
    /// but 0 to 240 would need 25, so the step doubles after 100. A maximum below the minimum
    /// leaves only the maximum.
    /// </summary>
    [Theory]
    [InlineData(100, 250, 50, "100 150 200 250")]
    [InlineData(100, 240, 50, "100 150 200 240")]
    [InlineData(100, 100, 50, "100")]
    [InlineData(100, 60, 50, "60")]
    [InlineData(0.2, 0.5, 0.1, "0.2 0.3 0.4 0.5")]
    [InlineData(0, 240, 10, "0 10 20 30 40 50 60 70 80 90 100 120 140 160 180 200 220 240")]
    [InlineData(20, 10000, 10, "20 30 40 50 60 70 80 90 100 110 120 830 1540 2250 2960 3670 4380 5090 5800 6510 7220 7930 8640 10000")]
    [InlineData(0, 235, 10, "0 10 20 30 40 50 60 70 80 90 100 110 120 130 140 150 160 170 180 190 200 210 220 235")]
    public void The_pile_grows_by_blinds_and_ends_with_everything(double min, double max, double blind, string amounts) =>
        Assert.Equal(amounts, string.Join(' ', RaisePanel.GenerateTable(min, max, blind)));

    /// <summary>
    /// Steps count from the minimum: 25, 35, 45, so 40 lies halfway and goes up to 45. The maximum
    /// wins even when it is off the steps (992) or below the minimum (20).
    /// </summary>
    [Theory]
    [InlineData(25, 995, 10, 40, 45)]
    [InlineData(25, 995, 10, 45, 45)]
    [InlineData(25, 995, 10, 20, 25)]
    [InlineData(25, 992, 10, 990, 992)]
    [InlineData(25, 992, 10, 5000, 992)]
    [InlineData(0.2, 10, 0.1, 0.7, 0.7)]
    [InlineData(30, 20, 10, 30, 20)]
    public void An_amount_can_always_be_bet(double min, double max, double blind, double wanted, double taken)
    {
        panel.Setup(min, max, min, blind);
        panel.SetValue(wanted);
        Assert.Equal(taken, panel.Value);
    }

    [Fact]
    public void Small_steps_add_up_exactly()
    {
        // Thirty steps of 0.1 must give 3.2 without tolerance. Of the forty steps back, the last
        // ten stay at the minimum.
        panel.Setup(0.2, 50, 0.2, 0.1);
        for (var i = 0; i < 30; i++) panel.Increment();
        Assert.Equal(3.2, panel.Value);
        for (var i = 0; i < 40; i++) panel.Decrease();
        Assert.Equal(0.2, panel.Value);
    }

    [Fact]
    public void From_a_part_of_the_pot_plus_and_minus_lead_to_the_next_step()
    {
        panel.Setup(10, 995, 10, 10);
        panel.Value = 137;
        panel.Increment();
        Assert.Equal(140, panel.Value);
        panel.Value = 137;
        panel.Decrease();
        Assert.Equal(130, panel.Value);
    }

    [Fact]
    public void Sliding_over_the_pile_chooses_each_chip_it_passes()
    {
        var robot = new Robot(app);
        panel.Setup(100, 1000, 100, 50);
        var told = new List<double>();
        panel.OnValueChanged.Add(told.Add);
        robot.Step(2);

        var chips = panel.Slider.Chips!;
        // 100 to 1000 by 50 makes 19 amounts. The drag starts at 200 and ends at 350, the sixth
        // amount, so six chips are lit.
        Assert.Equal(19, chips.Count(chip => chip.Node.Active));
        robot.Drag(chips[2], 0, 45, 3);
        Assert.Equal([200, 250, 300, 350], told.Distinct());
        Assert.Equal(6, chips.Count(chip => chip.ChipImage.Enabled));
        Assert.False(panel.SliderArrow.Node.Active);

        // Without a press the pointer passes over it for nothing.
        robot.Point(chips[9]);
        Assert.Equal(350, panel.Value);
        // An amount between two chips lights the lower one.
        panel.Value = 449;
        Assert.Equal(7, chips.Count(chip => chip.ChipImage.Enabled));
    }
}
