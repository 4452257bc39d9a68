namespace tests.client.restless.witness.claims;

/// <summary>All that the screen says at a moment and the house can be asked about.</summary>
internal static class Claims
{
    public static IEnumerable<Claim> All(HouseBooks books) =>
    [
        .. HeaderClaims.Of(books.Casino, books.Me),
        .. PeopleClaims.Of(books),
        .. RankingClaims.Of(books.Me),
        .. HistoryClaims.Of(books),
        .. LobbyClaims.Of(books.Casino, books.Me),
        .. TournamentClaims.Of(books.Casino, books.Me),
        .. ShopClaims.Of(books.Casino, books.Me),
        .. MachineClaims.Of(books.Casino, books.Me),
        .. PokerClaims.Of(books.Casino, books.Me),
        .. TileClaims.Of(books.Casino, books.Me),
        .. BuyInClaims.Of(books.Casino, books.Me),
    ];
}
