namespace client.ui.account;

/// <summary>The house's leather card, on which a newcomer sees the name while typing it.</summary>
public sealed class MemberCard : Component
{
    private const float Width = 344, Height = 216, Margin = 28, NameSize = 40;

    public Label Holder = null!;

    public void Put(string name)
    {
        Holder.Text = name == "" ? Localized.Get("login", "CARD_NOBODY") : name;
        Holder.Color = name == "" ? Look.Brass.WithAlpha(0.55f) : Look.BrassLight;
        Holder.FitInto(Width - 2 * Margin, NameSize);
    }

    protected override void Build()
    {
        this.Size(Width, Height);
        Compose(
            Picture("member-card").Stretch(),
            new Image(ClientConfig.clientData?.Logo ?? "mark") { KeepShape = true }.Size(48, 96).At(Edge.TopRight, Margin, 22),
            Kit.Title(ClientConfig.clientData?.AppName ?? "", 27).AtMost(220).At(Edge.TopLeft, Margin, 24),
            Kit.Note().In(Look.Brass).Key("login", "CARD_MEMBER").At(Edge.BottomLeft, Margin, 72),
            Holder = Kit.Title("", NameSize).At(Edge.BottomLeft, Margin, 22));
    }
}
