namespace client.diagnostics.scenes;

/// <summary>
/// Shows whether an amount that counts up ends exactly on its value when frames are
/// few: green if so, red if not.
/// </summary>
public sealed class MoneyIterTest : Component
{
    private const int SlowFrameRate = 20;

    public Label Text = null!;
    public float Duration = 1, StartValue;
    public double EndValue = 999_999_999;

    public static void Open()
    {
        var test = new MoneyIterTest { Text = Kit.Amount("0", 46) };
        SceneSheet.Show("Money count-up", test.Holding(test.Text), ("Start", test.StartTest));
    }

    public void StartTest()
    {
        App.Current.FrameRate = SlowFrameRate;
        Text.Color = Color.White;
        StopAll();
        Run(CountUp());
    }

    private Steps CountUp()
    {
        yield return Wait.For(MoneyIterator.IterMoney(Duration, StartValue, EndValue, Text));
        Text.Color = Text.Text == EndValue.WholeChips() ? Look.Good : Look.Bad;
    }
}
