namespace client.games.casino;

/// <summary>The brass sign that tells what a round at a machine has won.</summary>
public sealed class WinPopup : Component
{
    private const float GrowSeconds = 0.28f, FadeSeconds = 0.16f;

    private readonly Group group = new();

    public Label AmountText = null!;

    /// <summary>Shows itself for some seconds; a sign that is there already begins anew.</summary>
    public void ShowFor(float seconds)
    {
        this.Show();
        StopAll();
        Run(Appear(seconds));
    }

    protected override void Build()
    {
        Node.Add(group);
        Node.Add(new Image("button-brass-rest") { TakesClicks = false });
        Node.Add(new RowColumn { Gap = 14, Padding = new Padding(32, 0, 32, 0) });
        Compose(
            Kit.Title("", 34).In(Look.OnBrass).Key("slot", "YOU_WON"),
            AmountText = Kit.Amount("", 46).In(Look.OnBrass).Lowered());
    }

    private Steps Appear(float seconds)
    {
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            Node.Scale = new Vector3(float.Lerp(0.8f, 1, Ease.Settle(MathF.Min(time / GrowSeconds, 1))));
            group.Alpha = MathF.Min(MathF.Min(time, seconds - time) / FadeSeconds, 1);
            yield return Wait.Frame;
        }
        this.Show(false);
    }
}
