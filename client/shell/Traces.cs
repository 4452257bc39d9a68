using core.api;
using core.models.players;
using core.net;
using core.runtime.utils;
using core.state;

namespace client.shell;

/// <summary>
/// Finds out whether the server has done what it was asked for, though its answer was lost. Tells null where nothing shows it.
/// </summary>
internal delegate void Trace(Action<bool?> tell);

/// <summary>
/// What each request leaves behind. It is looked for when an answer was lost and the game has learnt anew how things stand.
/// A request that isn't named here changes nothing, or can be repeated without harm.
/// </summary>
internal static partial class Traces
{
    private static readonly Dictionary<MethodName, Func<Wish, Trace>> all = new()
    {
        [MethodName.SendFriendRequest] = wish => See(() => Player.getFriendRequest(wish.Text(0)) is { initiated_by_me: true } || IsFriend(wish)),
        [MethodName.AcceptFriendRequest] = wish => See(() => IsFriend(wish)),
        [MethodName.RejectFriendRequest] = wish => See(() => Player.getFriendRequest(wish.Text(0)) == null),
        [MethodName.DeleteFriendRequest] = wish => See(() => Player.getFriendRequest(wish.Text(0)) == null && !IsFriend(wish)),
        [MethodName.DeleteFriend] = wish => See(() => !IsFriend(wish)),
        [MethodName.ChatMutePlayer] = wish => Ask(MethodName.GetPlayerProfile, [wish.Text(1)], _ =>
            Player.getProfile(wish.Text(1))?.is_muted == wish.Arguments[0] is true),
        [MethodName.SetPlayerColorNotes] = wish => Ask(MethodName.GetPlayerColorNotes, [wish.Text(0)], reply =>
            Base64.decode(reply.Field(3) ?? "") == wish.Text(1) && Values.Number(reply.Field(4)) == wish.Number(2)),
        [MethodName.SetDisplayName] = wish => See(() => Player.getProfile(Player.self.id!)?.name == wish.Text(0)),
        [MethodName.UploadAvatar] = _ => Changes(() => Player.self.avatar_url),
        [MethodName.SetProfileContactData] = wish => See(() => Player.self.contact?.email == wish.Text(5) && Player.self.contact.name == wish.Text(0)),
        [MethodName.InvitePlayerEmail] = _ => Unseen,

        [MethodName.GiveFriendMoney] = wish => Costs(Chips, wish.Number(1)),
        [MethodName.RefillBalance] = _ => Ask(MethodName.GetBalaneRefillParams, [], static reply => reply.Json.Integer("secs_left", 0) > 0),
        [MethodName.BuyXpGift] = wish => Costs(() => Player.self.xp, Global.bonus_shop_stock_name_h.GetValueOrDefault(wish.Text(0))?.price ?? 0),
        [MethodName.BuyGift] = wish => Costs(Chips, PriceOf(wish.Text(1)) * (wish.Arguments.Count - 2)),
        [MethodName.SetActiveGift] = wish => See(() => (GameManager.getGameCoreByIname(wish.Text(0))?.self_gift?.id ?? 0) == wish.Number(1)),
        [MethodName.DeleteGift] = wish => See(() => !Player.self.gifts.Exists(gift => gift.id == wish.Number(1))),
        [MethodName.SetDeliveryItemContactData] = wish => tell =>
        {
            Global.fetchDeliveryList(Requests.Api);
            // The last of its lists comes again: by then the others are there.
            Ask(MethodName.ListMySpecPrizes, [], _ => Global.delivery_list.Exists(prize => prize.id == wish.Number(0) && prize.is_filled))(tell);
        },
        [MethodName.SubscribeFromXp] = wish => Costs(() => Player.self.xp, wish.Number(0) * Global.xp_for_vip_day),

        [MethodName.HoldemTournamentRegister] = wish => Ask(MethodName.HoldemTournamentListRegisteredPlayers, [], IsListed, wish.Manager),
        [MethodName.HoldemTournamentUnregister] = wish =>
            Ask(MethodName.HoldemTournamentListRegisteredPlayers, [], reply => !IsListed(reply), wish.Manager),
        [MethodName.RegisterCasinoTournamentPlayer] = wish =>
            Ask(MethodName.GetTournamentInfo, [wish.Text(0), false], static reply => reply.Json["is_registered"] is "1"),
    };

    /// <summary>Remembers how things stand before the request. None for one that can be repeated without harm.</summary>
    public static Trace? Of(MethodName method, IReadOnlyList<object?> arguments, string? manager)
    {
        var wish = new Wish(arguments, manager);
        return all.GetValueOrDefault(method)?.Invoke(wish) ?? atTables.GetValueOrDefault(method)?.Invoke(wish);
    }

    /// <summary>The server repeats its news to whoever returns, and before it answers the next question.</summary>
    public static Trace Repeated(Func<bool> isDone) => AfterNews(() => isDone());

    // Nothing that the server tells shows it.
    private static void Unseen(Action<bool?> tell) => tell(null);

    // Nobody is ever told this one unasked.
    private static Trace AfterNews(Func<bool?> look) => Ask(MethodName.GetMissingLoginProviders, [], _ => look());

    private static Trace See(Func<bool?> look) => tell => tell(look());

    private static Trace Changes<T>(Func<T> look)
    {
        var before = look();
        return See(() => !Equals(look(), before));
    }

    // What is neither there in full nor gone by just that much has moved for other reasons, too.
    private static Trace Costs(Func<double> look, double price)
    {
        var before = look();
        return See(() => look() == before ? false : look() == before - price ? true : null);
    }

    // The account's own state doesn't tell it.
    private static Trace Ask(MethodName question, object?[] arguments, Func<InboundMessage, bool?> read, string? manager = null) =>
        tell => Requests.Ask(question, arguments, manager, words: Requests.Silence,
            onAnswer: reply => tell(read((InboundMessage)reply.data!)), onRefusal: _ => tell(null));

    // Those at the tables move with every hand, and what friends and prizes have brought meanwhile has nothing to do with it.
    private static double Chips() => Player.self.balance - Player.self.announced_chips;

    private static double PriceOf(string gift) =>
        GameManager.gifts.Values.SelectMany(shelf => shelf).FirstOrDefault(offer => offer.name == gift)?.price ?? 0;

    private static bool IsFriend(Wish wish) => Player.getProfile(wish.Text(0)) is { is_friend: true };

    private static bool? IsListed(InboundMessage reply) =>
        reply.Json.Records("registered_players").Any(player => player.Text("hashed_id") == Player.self.id);

    /// <summary>What was asked for.</summary>
    private sealed record Wish(IReadOnlyList<object?> Arguments, string? Manager)
    {
        public string Text(int at) => Values.Text(Arguments[at]) ?? "";

        public double Number(int at) => Values.Number(Arguments[at]);
    }
}
