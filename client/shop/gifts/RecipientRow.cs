using client.social;

namespace client.shop.gifts;

/// <summary>Somebody at the table who may get the gift. A click anywhere on the row flips its switch.</summary>
public sealed class RecipientRow : ListRow
{
    public const float Width = Tray.RoomBeside, Height = 64;

    public AvatarComponent Avatar = new();
    public Label NameLabel = null!;
    public Toggle Toggle = null!;

    protected override void Build()
    {
        base.Build();
        this.OnClick(() => Toggle.IsOn = !Toggle.IsOn);
        Compose(Row(14, Avatar.Size(48, 48), NameLabel = Kit.Strong(), Ui.Space(), Toggle = Toggle()).Stretch(10, 0, 14, 0));
    }
}
