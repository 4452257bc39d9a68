using client.social;
using client.social.profile;
using core.models.players;

namespace client.games.casino.roulette.overlay;

/// <summary>One winner of a spin. A click opens their profile.</summary>
internal static class WinnerRow
{
    public const float Width = 196, Height = 56;

    public static void Add(Node list, Player player)
    {
        var amount = player.won.MoneyFormat(reduce: false);
        Log.Plain($"winner: {player.name} {amount}");
        Log.Plain("avatar: " + player.avatar_url);
        var avatar = new AvatarComponent().Named("Avatar").Size(44, 44).At(Edge.Left, 6);
        var name = Kit.Strong(player.name ?? "", 15).Named("NameText").At(Edge.TopLeft, 58, 5);
        name.FitInto(Width - 64, 15);
        var won = Kit.Amount(amount).Named("AmountText").In(Look.Legible(Color.Hex("#2cf200"))).At(Edge.BottomLeft, 58, 1);
        var id = player.id!;
        list.Holding(Kit.Well(avatar, name, won).Named("Winner").OnClick(() => ProfileWindow.ShowProfileWindow(id)));
        avatar.SetAvatarUrl(player.avatar_url ?? "");
    }
}
