using System.Globalization;

namespace client.ui.kit;

/// <summary>A small brass number that tells how much waits; nothing at 0.</summary>
public sealed class Badge : Component
{
    private int count;

    public Label Text = null!;

    public int Count
    {
        get => count;
        set
        {
            count = value;
            Text.Text = value.ToString(CultureInfo.InvariantCulture);
            Node.Active = value > 0;
            this.Size(value < 10 ? 22 : value < 100 ? 28 : 36, 22);
        }
    }

    protected override void Build()
    {
        Node.Add(new Image("badge") { TakesClicks = false });
        Compose(Text = Ui.Text("", 13).Bold().In(Look.OnBrass).Stretch().Align(Edge.Centre));
    }
}
