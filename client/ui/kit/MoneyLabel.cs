namespace client.ui.kit;

/// <summary>An amount of chips with a small chip before it.</summary>
public sealed class MoneyLabel : Component
{
    private double value;

    public Image Chip = null!;
    public Label Number = null!;

    /// <summary>How many chips it shows.</summary>
    public double Value
    {
        get => value;
        set
        {
            this.value = value;
            Show();
        }
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Gap = 9 });
        Compose(Chip = Picture("chips/coin").Size(28, 28), Number = Kit.Amount("0"));
    }

    private void Show() => Number.Text = Money.format(value);
}
