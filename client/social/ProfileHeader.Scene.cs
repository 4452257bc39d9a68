using core.models.players;

namespace client.social;

// The pill in the middle of the header, and what takes turns with the player there.
public sealed partial class ProfileHeader
{
    private const float Gap = 10, MostName = 190, BesideName = 158, DigitWidth = 9.6f, RefillWidth = 150;

    private static readonly Color waiting = Color.Hex("#C9C2A6");

    private Routine? counting;
    private (float Name, float Balance) split;
    private (double Amount, int Seconds) refillShown = (-1, -1);
    private int balanceLength;

    public HeaderAnimations Rotation = new();
    public AvatarComponent Avatar = new();
    public Node AvatarContainer = null!;
    public Label UsernameLabel = null!, BalanceLabel = null!, RefillAmountLabel = null!, RefillCaption = null!, RefillTimerLabel = null!;
    public Image VIPIcon = null!, BalanceIcon = null!;
    public Button UserProfileButton = null!, BalanceButton = null!, RefillButton = null!;
    public AudioSource Sound = new(Assets.Sound("sounds/chips"));

    protected override void Build()
    {
        Node.Add(Sound);
        var player = Row(0,
            AvatarContainer = Box(Avatar.Stretch().OnClick(ShowUser)).Size(44, 44),
            Space(12), UsernameLabel = Kit.Strong("", NameSize),
            Space(7), VIPIcon = new Image("icons/key") { TakesClicks = false }.In(Look.Brass).Size(22, 22), Space()).Stretch(4, 0, 20, 0);
        var profile = Box(
            UserProfileButton = Half().OnClick(ShowUser),
            BalanceButton = Half().Opens(WindowID.BuyChips),
            player,
            Row(0, Space(), BalanceIcon = new Image("chips/coin") { TakesClicks = false }.Size(28, 28),
                Space(9), BalanceLabel = Kit.Amount("").Lowered()).Stretch(4, 0, 20, 0),
            RefillButton = Kit.BrassButton("", Refill).Pad(12, 0, 12, 0).Size(RefillWidth, 44).At(Edge.Left));
        RefillButton.Compose(Column(-2,
            RefillAmountLabel = Kit.Amount("", 21),
            RefillCaption = Kit.Note().Key("gamechooser", "REFILL"),
            RefillTimerLabel = Kit.Note()).Apart().Stretch());
        Compose(Edged(26, "#245361").Stretch(), profile, BuildBonus(), BuildOffers());
        Rotation.ProfilePanel = player.Add(new Group());
        Rotation.BalanceText = BalanceLabel;
        Rotation.RefillButton = RefillButton;
        Node.Add(Rotation);
    }

    protected override void OnFrame()
    {
        ShowRefill();
        SplitClicks();
    }

    protected override void OnResized() => FitName();

    private Node BuildBonus()
    {
        Rotation.BonusImage = Ribbon(Rotation.BonusText = Kit.Strong("", 16));
        Rotation.BonusImage.Node.Add(new Button()).Opens(WindowID.BuyChips);
        Rotation.ChipsBonusPanel = Rotation.BonusImage.Node.Add(new Group());
        return Rotation.BonusImage.Named("ChipsBonusPanel").Show(false);
    }

    private Node BuildOffers()
    {
        var star = Picture("icons/star").In(Look.OnBrass).Size(20, 20);
        var ribbon = Ribbon(star, Kit.Strong("", 16).In(Look.OnBrass).Key("gamechooser", "BTN_OFFERS")).In(Look.Brass);
        Rotation.AdButtonPanel = ribbon.OnClick(HeaderAnimations.AdButtonClicked).Node.Add(new Group());
        return ribbon.Named("AdButtonPanel").Show(false);
    }

    private static Image Ribbon(params ReadOnlySpan<Node> parts)
    {
        var ribbon = Picture("", parts);
        ribbon.Corners = 18;
        ribbon.Node.Add(new RowColumn { Gap = 8, Padding = new Padding(22, 0, 22, 0) });
        return ribbon.Size(0, 36).At(Edge.Left, 8);
    }

    // The name and its key keep away from the balance, whose digits are counted: while they run, their width changes all the time.
    private void FitName()
    {
        balanceLength = BalanceLabel.Text.Length;
        UsernameLabel.FitInto(MathF.Min(MostName, HeaderBar.ProfileWidth - BesideName - balanceLength * DigitWidth), NameSize);
    }

    // The two halves grow with their texts.
    private void SplitClicks()
    {
        if (balanceLength != BalanceLabel.Text.Length) FitName();
        var now = (
            Gap + UsernameLabel.Rect.Width + Gap + AvatarContainer.Rect.Width + (VIPIcon.Node.Active ? Gap + VIPIcon.Rect.Width : 0),
            Gap + BalanceIcon.Rect.Width + BalanceLabel.Rect.Width + Gap);
        if (now == split) return;
        split = now;
        UserProfileButton.Stretch(0, 0, split.Balance);
        BalanceButton.Stretch(split.Name);
    }

    private void ShowRefill()
    {
        var self = Player.self;
        var few = Cents(self.total_balance) < Cents(self.refill_max);
        if (few != RefillButton.Node.Active) RefillButton.Show(few);
        if (!few) return;
        // A refill brings so much at most, and never more than is missing.
        var now = (Math.Min(self.refill_max - self.total_balance, self.refill_fillup), self.refill_in_secs);
        if (now == refillShown) return;
        refillShown = now;
        RefillAmountLabel.Text = "+" + refillShown.Amount.WholeChips();
        RefillTimerLabel.Text = self.refill_in;
        var possible = refillShown.Seconds < 1;
        RefillTimerLabel.Show(!possible);
        RefillCaption.Show(possible);
        RefillButton.Interactable = possible;
        RefillAmountLabel.Color = RefillCaption.Color = RefillTimerLabel.Color = possible ? Look.OnMainButton : waiting;
    }

    private void ShowBalance()
    {
        if (!isBalanceKnown) return;
        balance_displayed = Player.self.balance;
        BalanceLabel.Text = balance_displayed.WholeChips();
    }

    // One gift of chips may be told twice, and a balance also when it has stayed.
    private void FollowBalance()
    {
        if (balance_displayed == Player.self.balance) return;
        Stop(counting);
        counting = Run(AnimateBalanceChange());
    }

    private Steps AnimateBalanceChange()
    {
        balanceAnimationInProgress = true;
        while (NotificationManager.instance is { IsNotificationDisplayed: true }) yield return Wait.Frame;
        if (balance_displayed != Player.self.balance) Sound.Play();
        var from = balance_displayed;
        balance_displayed = Player.self.balance;
        yield return Wait.For(MoneyIterator.IterMoney(CountTime, from, balance_displayed, BalanceLabel));
        balanceAnimationInProgress = false;
    }

    private static ulong Cents(double chips) => (ulong)Math.Max(0, Math.Round(chips * 100));

    private static Button Half()
    {
        var half = Picture("").In(Color.Clear).Stretch();
        return half.Node.Add(new Button());
    }

    // A hollow with a fine edge, as round as its ends.
    private static Image Edged(float corners, string edge)
    {
        var inner = new Image { Color = Look.Well, Corners = corners - 1, TakesClicks = false }.Stretch(1, 1, 1, 1);
        var outer = new Image { Corners = corners, TakesClicks = false }.In(edge);
        outer.Compose(inner);
        return outer;
    }
}
