namespace client.lobby.tournaments;

/// <summary>One fact about a tournament: what it is at the left, its value at the right, a thin line below.</summary>
public sealed class InfoRow : Component
{
    public Label KeyText = null!, ValueText = null!;

    public InfoRow Put(string key, string value)
    {
        this.Built().Show();
        KeyText.Text = key;
        ValueText.Text = value;
        return this;
    }

    protected override void Build()
    {
        Node.Add(new RowColumn { Vertical = true, Stretch = true });
        Compose(
            Row(16,
                KeyText = Kit.Note("", 17).Named("KeyText"),
                Space(),
                ValueText = Kit.Strong("", 17).Align(Edge.TopRight).Named("ValueText")).Align(Edge.Top).Pad(0, 19, 0, 19),
            Kit.Rule());
        ValueText.LineSpacing = 1.12f;
    }
}
