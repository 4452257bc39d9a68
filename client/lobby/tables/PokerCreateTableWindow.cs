using core.api;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.lobby.tables;

/// <summary>Opens a cash table of the player's own. The table comes into sight when the server has laid it.</summary>
public sealed partial class PokerCreateTableWindow : Window
{
    private const int LeastPassword = 5, MostPassword = 30, NormalTime = 16, FastTime = 8;

    /// <summary>Which kind of poker is played there; the lobby sets it to its own.</summary>
    public static string manager = GameManager.HOLDEM + "_" + GameManager.LIMIT_TYPE_NOLIMITJACKPOT;

    public static readonly string[] PRIVACY_LEVELS = Enum.GetNames<PrivacyType>();

    private bool IsPrivate => PRIVACY_LEVELS[Math.Max(0, TableAccessField.Value)] == nameof(PrivacyType.PRIVATE);

    public override void OnActivated()
    {
        base.OnActivated();
        Offer(StakesField, [.. TexasHoldem.getAvailableStakes().Select(stakes => new Option(stakes))]);
        Offer(SeatsField, ["2", "4", "6", "10"]);
        Offer(TableAccessField, [.. PRIVACY_LEVELS.Select(level => new Option(Localized.Get("lobby", level)))]);
        Offer(MinEfficiencyField, [Localized.Get("lobby", "NONE"), "0%", "5%", "10%", "15%", "20%", "25%"]);
        Offer(MinHandsField, [Localized.Get("lobby", "NONE"), "1000", "2000", "5000", "10000", "20000", "50000", "100000", "200000", "500000"]);
        OnAccessChange();
        ShowSketch();
    }

    public override void OnOpened()
    {
        foreach (var field in (Dropdown[])[StakesField, SeatsField, TableAccessField, MinEfficiencyField, MinHandsField]) field.SetSilently(0);
        OnAccessChange();
        ShowSketch();
    }

    /// <summary>Until then the next table has the same speed, rule for addresses and password.</summary>
    public override void OnPlayerGone()
    {
        NormalField.IsOn = true;
        MultiDisallowField.IsOn = false;
        PasswordField.Text = "";
    }

    public void CreateTable()
    {
        ValidatePassword(PasswordField.Text);
        if (!CreateButton.Interactable) return;
        var stakes = StakesField.Chosen!.Text;
        List<string> wanted =
        [
            "seats=" + SeatsField.Chosen!.Text,
            "sb=" + stakes[..stakes.IndexOf('/')].Replace(",", ""),
            "normT=" + Values.Text(NormalField.IsOn ? NormalTime : FastTime),
            "privacy_level=" + PRIVACY_LEVELS[TableAccessField.Value].ToLowerInvariant(),
            "ename=" + Player.self.name,
            "ip_restrict=" + (MultiDisallowField.IsOn ? "1" : "0"),
        ];
        if (MinEfficiencyField.Value > 0) wanted.Add("sl_ef=" + MinEfficiencyField.Chosen!.Text.TrimEnd('%'));
        if (MinHandsField.Value > 0) wanted.Add("sl_rn=" + MinHandsField.Chosen!.Text);
        foreach (var text in wanted) Log.Plain(text);
        // The password stays out of the log.
        if (IsPrivate) wanted.Insert(6, "pwd=" + PasswordField.Text);
        Requests.Ask(MethodName.CreateGame, wanted, manager, by: CreateButton);
    }

    public void ValidatePassword(string? password)
    {
        var length = password?.Length ?? 0;
        if (length < LeastPassword) Explain("PASSWORD_MIN_CHARS", LeastPassword);
        else if (length > MostPassword) Explain("PASSWORD_MAX_CHARS", MostPassword);
        else PasswordPanel.Explain(Localized.Get("lobby", "PASSWORD_OK"), fine: true);
        ValidateForm();

        void Explain(string key, int count) => PasswordPanel.Explain(Localized.Get("lobby", key, new LParams { ["count"] = count }));
    }

    /// <summary>A private table needs a password.</summary>
    public void ValidateForm() => CreateButton.Interactable = !IsPrivate || PasswordField.Text.Length is >= LeastPassword and <= MostPassword;

    protected override void OnCreated()
    {
        base.OnCreated();
        TableAccessField.Changed.Add(_ => OnAccessChange());
        PasswordField.Changed.Add(ValidatePassword);
        StakesField.Changed.Add(_ => ShowSketch());
        SeatsField.Changed.Add(_ => ShowSketch());
    }

    protected override void OnStarted() => WindowManager.Instance.OnAfterWindowChange += OnWindowChange;

    // The form has done its work when the table opens: whoever leaves that comes back to the list.
    private void OnWindowChange(Window? from, Window to)
    {
        var windows = WindowManager.Instance;
        if (from == this && to.ID == WindowID.PokerGame && windows.CurrentWindow != this) windows.CloseWindow(ID);
    }

    // What is chosen stays chosen.
    private static void Offer(Dropdown field, Option[] options)
    {
        var chosen = Math.Max(0, field.Value);
        field.Options = options;
        field.SetSilently(chosen);
    }

    private void ShowSketch() => Sketch.Put(int.TryParse(SeatsField.Chosen?.Text, out var seats) ? seats : 0, StakesField.Chosen?.Text ?? "");

    private void OnAccessChange()
    {
        PasswordPanel.Show(IsPrivate);
        ValidatePassword(PasswordField.Text);
    }
}
