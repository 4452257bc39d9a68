namespace client.shop.prizes;

/// <summary>One prize: what it is, where it came from, and how far it has got.</summary>
public sealed class DeliveryListItem : ListRow
{
    public WebPicture Image = null!;
    public Image TypeImage = null!;
    public Label Title = null!, StateText = null!;

    /// <summary>Opens the form for the address.</summary>
    public Button Button = null!;

    protected override void Build()
    {
        base.Build();
        Compose(Row(16,
            Image = new WebPicture().Size(76, 76),
            TypeImage = Picture("").In(Look.Brass).Size(26, 26),
            Title = Kit.Strong("", 20),
            Ui.Space(),
            StateText = Kit.Line().In(Look.Good),
            Button = Kit.BrassButton("…").Key("shipping", "BTN_FILL_IN")).Stretch(14, 0, 22, 0));
    }
}
