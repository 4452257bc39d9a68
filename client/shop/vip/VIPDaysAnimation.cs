/*
 * Plays a harp sound and counts a number of days up in the label that Build has placed with a fan
 * of three keys.
 */
namespace client.shop.vip;

/// <summary>Counts VIP days up below three keys.</summary>
public sealed class VIPDaysAnimation : Component
{
    public Label DaysText = null!;
    public Node[] Crowns = [];
    public AudioSource Sound = new();

    [Given] public static Steps SuccessAnim(Node crown, float duration) => BrassKeys.SuccessAnim(crown, duration);

    public Steps ShowAnimation(int start, int end, float duration)
    {
        this.Show();
        Sound.PlayOnce("sounds/harp1");
        // Only a rising count is animated and waited for; from 5 to 5, the end value is written at
        // once.
        if (start < end) yield return Wait.For(MoneyIterator.IterMoney(duration, start, end, DaysText));
        else DaysText.Text = Values.Text(end)!;
    }

    protected override void Build()
    {
        Node.Add(Sound);
        this.Size(320, 352);
        Crowns = BrassKeys.Fan(3, 190);
        Compose(Celebration.Showpiece(Box(Crowns), Kit.Line("", 18).Key("bonusshop", "SUCCESS_VIP"), DaysText = Celebration.Number()));
    }
}
