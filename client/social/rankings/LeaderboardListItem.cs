using System.Globalization;

namespace client.social.rankings;

/// <summary>A place in a ranking: who holds it, and their chips or their four figures at poker.</summary>
public sealed class LeaderboardListItem : ProfileRow
{
    /// <summary>Place, name, and the balance or the four figures.</summary>
    public static readonly Columns Balances = new(24, 184, -380, -14), Statistics = new(24, 184, -486, -380, -258, -136, -14);

    public Label Rank = null!, Balance = null!, Strength = null!, Efficiency = null!, HandsPlayed = null!, WinRatio = null!;
    public Node Chips = null!, Figures = null!;

    /// <summary>The picture is fetched when the list brings the row into sight.</summary>
    public string AvatarURL = "";

    public void SetBalance(int rank, string name, string avatarUrl, bool vip, string userId, double balance)
    {
        Put(rank, name, avatarUrl, vip, userId, isBalance: true);
        Balance.Text = balance.WholeChips();
    }

    public void SetStats(int rank, string name, string avatarUrl, bool vip, string userId,
        double strength, double efficiency, double handsPlayed, double winRatio)
    {
        Put(rank, name, avatarUrl, vip, userId, isBalance: false);
        Strength.Text = strength.ToString("0.00", CultureInfo.CurrentCulture);
        Efficiency.Text = efficiency.ToString("0.00", CultureInfo.CurrentCulture);
        HandsPlayed.Text = handsPlayed.ToString("0", CultureInfo.CurrentCulture);
        WinRatio.Text = winRatio.ToString("0.00", CultureInfo.CurrentCulture);
    }

    protected override void Build()
    {
        base.Build();
        var money = Kit.Money(size: 34);
        Balance = money.Number;
        money.Chip.TakesClicks = false;
        Compose(
            Rank = Statistics.Put(0, Kit.Amount("", 34)),
            Avatar.At(Edge.Left, 96),
            Statistics.Put(1, BuildName()),
            Chips = Balances.Put(2, money, Edge.Right),
            Figures = Box(Strength = Figure(2), Efficiency = Figure(3), HandsPlayed = Figure(4), WinRatio = Figure(5)));
    }

    private void Put(int rank, string name, string avatarUrl, bool vip, string userId, bool isBalance)
    {
        ShowPlayer(userId, name, vip);
        Rank.Text = rank.ToString(CultureInfo.InvariantCulture) + ".";
        Rank.Color = rank <= 3 ? Look.Brass : Look.Mist;
        Chosen = PlayerProfile.CheckCurrentUser(userId);
        Chips.Active = isBalance;
        Figures.Active = !isBalance;
        AvatarURL = avatarUrl;
        Avatar.SetOnlineState(false, false);
    }

    private static Label Figure(int column) => Statistics.Put(column, Kit.Amount().In(Look.Ivory), Edge.Right);
}
