using core.api;
using core.models.players;
using core.net;
using core.runtime.utils;
using core.state;
using core.state.shop;

namespace client.shell;

/// <summary>
/// Finds out whether the server has done what it was asked for, though its answer was lost. Tells null where nothing shows it.
/// </summary>
internal delegate void Trace(Action<bool?> tell);

/// <summary>
/// What each request leaves behind, as far as every server tells it. When an answer was lost, each asks for that by itself, so one
/// question that nobody answers leaves nothing else unknown; only the open games are asked for by every return, and waited for. A request
/// that isn't named here changes nothing, can be repeated without harm, or shows its asker what became of it.
/// </summary>
internal static partial class Traces
{
    private static readonly Dictionary<MethodName, Func<Wish, Trace>> elsewhere = new()
    {
        [MethodName.SendFriendRequest] = wish =>
            Befriends(wish, () => Player.getFriendRequest(wish.Text(0)) is { initiated_by_me: true } || IsFriend(wish)),
        [MethodName.AcceptFriendRequest] = wish => Befriends(wish, () => IsFriend(wish)),
        [MethodName.RejectFriendRequest] = wish => Befriends(wish, () => Player.getFriendRequest(wish.Text(0)) == null),
        [MethodName.DeleteFriendRequest] = wish => Befriends(wish, () => Player.getFriendRequest(wish.Text(0)) == null && !IsFriend(wish)),
        [MethodName.DeleteFriend] = wish => Befriends(wish, () => !IsFriend(wish)),
        [MethodName.ChatMutePlayer] = wish => Ask(MethodName.GetPlayerColorNotes, [wish.Text(1)], reply =>
            Flag(reply.Field(5), wish.Arguments[0] is true)),
        [MethodName.SetPlayerColorNotes] = wish => Ask(MethodName.GetPlayerColorNotes, [wish.Text(0)], reply =>
            Base64.decode(reply.Field(3) ?? "") == wish.Text(1) && Values.Number(reply.Field(4)) == wish.Number(2)),
        [MethodName.SetDisplayName] = wish => OwnProfile(profile => profile.Text("display_name") == wish.Text(0)),
        [MethodName.UploadAvatar] = _ =>
            Since(() => Player.self.avatar_url, MethodName.GetPlayerProfile, [Player.self.id], static (before, now) => Proves(now != before)),
        [MethodName.SetProfileContactData] = wish => OwnProfile(profile =>
            profile.Nested("contact") is { } contact ? contact.Text("email") == wish.Text(5) && contact.Text("name") == wish.Text(0) : null),
        [MethodName.InvitePlayerEmail] = _ => Unseen,

        [MethodName.GiveFriendMoney] = wish => CostsChips(wish.Number(1)),
        [MethodName.RefillBalance] = _ =>
            Since(Chips, MethodName.GetBalance, [], static (before, now) => now == before ? false : Proves(now > before)),
        [MethodName.BuyXpGift] = wish => Costs(MethodName.GetPlayerXP, static () => Player.self.xp,
            Global.bonus_shop_stock_name_h.GetValueOrDefault(wish.Text(0))?.price ?? 0),
        [MethodName.BuyGift] = wish => CostsChips(PriceOf(wish.Text(1)) * (wish.Arguments.Count - 2)),
        // A table's state has no gifts: those that are shown may follow it.
        [MethodName.SetActiveGift] = wish => Then(At(wish with { Manager = wish.Text(0) }, static _ => true), Ask(MethodName.GetActiveGift, [wish.Text(0)], _ =>
            GameManager.getGameCoreByIname(wish.Text(0))?.self_gift is { } shown ? shown.id == wish.Number(1) : null)),
        [MethodName.DeleteGift] = wish => Ask(MethodName.ListMyGifts, [], _ => !Player.self.gifts.Exists(gift => gift.id == wish.Number(1))),
        [MethodName.SetDeliveryItemContactData] = wish => tell =>
        {
            Global.fetchDeliveryList(Requests.Api);
            Once(() => Prize() != null || Global.delivery_lists_awaited == 0, () => Prize()?.is_filled)(tell);

            DeliveryItem? Prize() => Global.delivery_list.Find(prize => prize.id == wish.Number(0));
        },

        [MethodName.HoldemTournamentRegister] = wish => IsRegistered(wish, true),
        [MethodName.HoldemTournamentUnregister] = wish => IsRegistered(wish, false),
        [MethodName.RegisterCasinoTournamentPlayer] = wish =>
            Ask(MethodName.GetTournamentInfo, [wish.Text(0), false], static reply => Flag(reply.Json.Text("is_registered"))),
    };

    /// <summary>Remembers how things stand before the request. None for one that can be repeated without harm.</summary>
    public static Trace? Of(MethodName method, IReadOnlyList<object?> arguments, string? manager)
    {
        var wish = new Wish(arguments, manager);
        return elsewhere.GetValueOrDefault(method)?.Invoke(wish) ?? atTables.GetValueOrDefault(method)?.Invoke(wish);
    }

    /// <summary>A server may repeat its news to whoever returns, and by now it has.</summary>
    public static Trace Repeated(Func<bool> isDone) => tell => tell(Proves(isDone()));

    // Nothing that the server tells shows it.
    private static void Unseen(Action<bool?> tell) => tell(null);

    // For what may be seen, but needn't: not seeing it proves nothing.
    private static bool? Proves(bool isSeen) => isSeen ? true : null;

    private static bool? Flag(string? told, bool wanted = true) => told == null ? null : (told == "1") == wanted;

    // A list of requests tells less of a player than the profile, which therefore comes last.
    private static Trace Befriends(Wish wish, Func<bool> look) =>
        Then(Ask(MethodName.ListFriendRequests, [], _ => true), Ask(MethodName.GetPlayerProfile, [wish.Text(0)], _ => look()));

    private static Trace OwnProfile(Func<Record, bool?> read) =>
        Ask(MethodName.GetPlayerProfile, [Player.self.id], reply => read(reply.Json));

    private static Trace IsRegistered(Wish wish, bool wanted) => Ask(MethodName.SubscribeTournamentInfo, [wish.Manager], reply =>
        Flag((reply.Json.Nested("info") ?? reply.Json).Text("player_registered"), wanted));

    private static Trace CostsChips(double price) => Costs(MethodName.GetBalance, Chips, price);

    // What is neither there in full nor gone by just that much has moved for other reasons, too. A present shows nothing.
    private static Trace Costs(MethodName question, Func<double> look, double price) => Since(look, question, [], (before, now) =>
        price == 0 ? null : now == before ? false : Proves(now == before - price));

    private static Trace Since<T>(Func<T> look, MethodName question, object?[] arguments, Func<T, T, bool?> compare)
    {
        var before = look();
        return Ask(question, arguments, _ => compare(before, look()));
    }

    private static Trace Ask(MethodName question, object?[] arguments, Func<InboundMessage, bool?> read) =>
        tell => Requests.Ask(question, arguments, words: Requests.Silence,
            onAnswer: reply => tell(read((InboundMessage)reply.data!)), onRefusal: _ => tell(null));

    // The first only brings what the second looks at.
    private static Trace Then(Trace first, Trace second) => tell => first(isTold =>
    {
        if (isTold == null) tell(null);
        else second(tell);
    });

    // Those at the tables move with every hand, and what friends and prizes have brought meanwhile has nothing to do with it.
    private static double Chips() => Player.self.balance - Player.self.announced_chips;

    private static double PriceOf(string gift) =>
        GameManager.gifts.Values.SelectMany(shelf => shelf).FirstOrDefault(offer => offer.name == gift)?.price ?? 0;

    private static bool IsFriend(Wish wish) => Player.getProfile(wish.Text(0)) is { is_friend: true };

    /// <summary>What was asked for.</summary>
    private sealed record Wish(IReadOnlyList<object?> Arguments, string? Manager)
    {
        public string Text(int at) => Values.Text(Arguments[at]) ?? "";

        public double Number(int at) => Values.Number(Arguments[at]);
    }
}
