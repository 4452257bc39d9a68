namespace client.social.profile;

// Four plates: the player with the buttons and the note, facts, poker, and achievements.
public sealed partial class ProfileWindow
{
    private const float Margin = 24, Top = 88, Gap = 16, PlayerWidth = 372, PlayerInset = 28, UpperHeight = 272;
    private const float NameSize = 34, WidestName = 270, FactHeight = 47;
    private const float FullButton = PlayerWidth - 2 * PlayerInset, HalfButton = (FullButton - ButtonGap) / 2;
    private const float ButtonHeight = 48, ButtonGap = 8, FriendshipSize = 16;

    // The longest note can be read as a whole.
    private const float PictureSize = 112, ButtonsTop = 222, NoteHeight = 118;

    // The window tells it what to show; left to itself, it would put the stored
    // colour over the one being chosen.
    public AvatarComponent Avatar = new() { Enabled = false, HidesOnlineState = true };

    public Label NameLabel = null!, LabelRegistration = null!, LabelLastLogin = null!, LabelRank = null!, LabelRankFriends = null!;
    public Label LabelBalance = null!, LabelFriends = null!, LabelFriendship = null!;
    public Image VIPIcon = null!;
    public Node StatTable = null!, NotesPanel = null!, Loader = null!;

    /// <summary>The two columns of the statistics: hands, efficiency, win ratio, strength.</summary>
    public Label[] HoldemCells = [], OmahaCells = [];

    public Button ButtonChat = null!, BlockButton = null!, UnblockButton = null!, ButtonJoin = null!, ButtonSendChips = null!;
    public Button ButtonAddFriend = null!, ButtonCancelFriend = null!, ButtonUnfriend = null!, ButtonAcceptFriend = null!;
    public Button ButtonChangePicture = null!, ButtonEditName = null!, ButtonLogout = null!, GoogleAchievementButton = null!;
    public TextInput NotesInput = null!;
    public Button[] NoteColorButtons = [];
    public ScrollView MainScroller = null!;

    protected override void Build()
    {
        ID = WindowID.Profile;
        HeaderSettings.Icon = "icons/user";
        HeaderSettings.IsMenuButtonVisible = true;
        var player = BuildPlayer().Stretch(0, Top, 0, 20);
        player.Rect.SetInset(Edge.Left, Margin, PlayerWidth);
        var upper = Row(Gap, Share(BuildFacts(), 280, 1), Share(BuildStatistics(), 292, 3.5f)).Fill();
        upper.Rect.SetInset(Edge.Top, 0, UpperHeight);
        Compose(
            player,
            Box(upper, BuildAchievements().Stretch(0, UpperHeight + Gap)).Stretch(Margin + PlayerWidth + Gap, Top, Margin, 20),
            AchievementDetailsPanel = BuildAchievementDetails(),
            ProfilePicChooserPanel = BuildPictureChooser(),
            CameraPanel = BuildCamera());
    }

    private Node BuildPlayer()
    {
        Loader = new Image { Corners = PictureSize / 2 }.In(Look.Night950.WithAlpha(0.7f)).Stretch().Holding(new Throbber().Size(64, 64));
        var who = Column(2,
            Box(Avatar.Built().Stretch(), Loader).Size(PictureSize, PictureSize),
            Space(2),
            Row(9, NameLabel = Kit.Title(), VIPIcon = Picture("icons/key").In(Look.Brass).Size(28, 28)).Size(0, 42),
            Row(0, LabelLastLogin = Kit.Note()));
        NotesPanel = BuildNote().Size(FullButton, 0).At(Edge.Bottom, 0, 26);
        return Kit.Plate(who.At(Edge.Top, 0, 26), BuildButtons().Size(FullButton, 4 * (ButtonHeight + ButtonGap)).At(Edge.Top, 0, ButtonsTop), NotesPanel);
    }

    private Node BuildButtons() => Box(
        ButtonAddFriend = Offer("brass", "addfriend", "BTN_ADD_FRIEND", () => shown.AddFriend(RefreshWindow, by: ButtonAddFriend)),
        ButtonAcceptFriend = Offer("brass", "addfriend", "BTN_ACCEPT_REQUEST",
            () => shown.GetRequest()?.Accept(RefreshWindow, by: ButtonAcceptFriend)),
        LabelFriendship = Kit.Note("", FriendshipSize).Align(Edge.Centre),
        ButtonJoin = Offer("brass", "play", "BTN_JOIN", () => shown.Join(ButtonJoin)),
        ButtonChat = Offer("slate", "chat", "BTN_CHAT", StartChat),
        ButtonSendChips = Offer("slate", "send", "BTN_SEND_CHIPS", () => shown.SendChips()),
        BlockButton = Offer("slate", "block", "BTN_BLOCK", () => shown.Block(RefreshWindow, by: BlockButton)),
        UnblockButton = Offer("slate", "volume", "BTN_UNBLOCK", () => shown.Unblock(RefreshWindow, by: UnblockButton)),
        ButtonCancelFriend = Kit.FlatButton("…", () => shown.GetRequest()?.Dismiss(RefreshWindow, by: ButtonCancelFriend)),
        ButtonUnfriend = Kit.FlatButton("…", () => shown.Unfriend(RefreshWindow, confirm: true, by: ButtonUnfriend))
            .Key("profile", "BTN_UNFRIEND"),
        ButtonChangePicture = Offer("slate", "camera", "BTN_CHANGE_PICTURE", ChangeProfilePicture),
        ButtonEditName = Offer("slate", "edit", "BTN_EDIT_NAME", ChangeUsername),
        GoogleAchievementButton = Offer("slate", "trophy", "BTN_PLATFORM_ACHIEVEMENTS", OpenGoogleAchievements),
        ButtonLogout = Offer("wine", "exit", "BTN_LOGOUT", Logout));

    // While the profile is open each button keeps its place, whatever becomes of the others: what brings a friendship or ends it never
    // stands where something else has just been. What the player sees first begins at the top.
    private void ArrangeButtons()
    {
        IHasNode[] begin = [ButtonAddFriend, ButtonAcceptFriend, LabelFriendship], end = [ButtonCancelFriend, ButtonUnfriend];
        IHasNode[] mute = [BlockButton, UnblockButton];
        IHasNode[][][] rows = shown.IsCurrentUser
            ? [.. new[] { ButtonChangePicture, ButtonEditName, GoogleAchievementButton, ButtonLogout }
                .Where(button => button.Node.Active).Select(button => (IHasNode[][])[[button]])]
            : shown.is_friend
                ? [[[ButtonSendChips], mute], [[ButtonChat], [ButtonJoin]], [end], [begin]]
                : [[begin], [mute, [ButtonChat]], [end], [[ButtonSendChips], [ButtonJoin]]];
        foreach (var (row, places) in rows.Index())
            foreach (var (column, parts) in places.Index())
                foreach (var part in parts)
                    part.At(Edge.TopLeft, column * (HalfButton + ButtonGap), row * (ButtonHeight + ButtonGap))
                        .Size(places.Length == 2 ? HalfButton : FullButton, ButtonHeight);
    }

    private Image BuildFacts() => Kit.Plate(Column(0,
        Fact("MEMBER_SINCE", false, LabelRegistration = Figure()),
        Fact("RANK_WORLD", true, LabelRank = Figure()),
        Fact("RANK_FRIENDS", true, LabelRankFriends = Figure()),
        Fact("BALANCE", true, LabelBalance = Figure()),
        Fact("FRIENDS", true, LabelFriends = Figure())).Fill().Align(Edge.Top).Stretch(26, 18, 26, 18));

    private Image BuildStatistics()
    {
        string[] captions = ["STATS_HANDS", "STATS_EFFICIENCY", "STATS_WIN_RATIO", "STATS_STRENGTH"];
        HoldemCells = [.. captions.Select((_, row) => Figure().Named($"r{row + 1}c1"))];
        OmahaCells = [.. captions.Select((_, row) => Figure().Named($"r{row + 1}c2"))];
        StatTable = Column(0, Box(
            Heading("STATS_TITLE").In(Look.Ivory).At(Edge.Left),
            InHoldemColumn(Heading("STATS_HOLDEM")),
            Heading("STATS_OMAHA").At(Edge.Right)).Size(0, FactHeight));
        for (var row = 0; row < captions.Length; row++)
            StatTable.Holding(Fact(captions[row], true, OmahaCells[row]).Holding(InHoldemColumn(HoldemCells[row])));
        return Kit.Plate(StatTable.Fill().Align(Edge.Top).Stretch(26, 18, 26, 18));

        static Label Heading(string key) => Kit.Title("", 22).In(Look.Brass).Key("profile", key);
    }

    private static Label InHoldemColumn(Label label)
    {
        label.At(Edge.Right).Rect.AnchorMin = label.Rect.AnchorMax = new Vector2(0.7f, 0.5f);
        return label;
    }

    private static Node Fact(string key, bool ruled, Label value)
    {
        var rule = Kit.Rule().Stretch().Show(ruled);
        rule.Rect.SetInset(Edge.Top, 0, 1);
        return Box(rule, Kit.Note("", 16).Key("profile", key).At(Edge.Left), value.At(Edge.Right)).Size(0, FactHeight);
    }

    private static Label Figure() => Kit.Amount("", 23).In(Look.Ivory);

    private static Button Offer(string look, string icon, string key, Action click) =>
        Button("…", click).Look(look).Icon("icons/" + icon).Pad(0).Key("profile", key);

    private static Image Share(Image plate, float least, float share) => plate.Size(least, 0).Grow(share);
}
