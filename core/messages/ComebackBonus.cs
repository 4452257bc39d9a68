using core.state.alerts;

namespace core.messages;

/// <summary>Tells a player who stayed away for long what is waiting, or how far they have come with it.</summary>
internal static class ComebackBonus
{
    public static void Show(AlertID alert, Record bonus) => Alert.basicAlert(alert, new Record
    {
        ["first_chips"] = bonus.Text("first_login_bonus_chips"),
        ["first_subs_days"] = bonus.Text("first_login_bonus_subs_days"),
        ["first_token_perc"] = bonus.Text("first_login_bonus_pdbt_perc"),
        ["first_token_days"] = bonus.Text("first_login_bonus_pdbt_days"),
        ["loop_chips"] = bonus.Text("loop_bonus_chips"),
        ["loop_rounds"] = bonus.Text("loop_rounds_n"),
        ["loops"] = bonus.Text("loops_n"),
        ["rounds"] = bonus.Text("rounds_n"),
        ["games"] = string.Join(',', bonus.Array("games").Select(Values.Text)),
        ["end_date"] = bonus.Text("end_date"),
    }, AlertIconType.INFO);
}
