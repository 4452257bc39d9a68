/*
 * Plays the celebration for chips won or bought: a sound, a balance counting up and chips dropping
 * onto stacks for the same length of time. ShowAnimation is the way in; it uses the label and the
 * stack node that Build creates, and has PreBuild prepare the stacks the first time.
 */
namespace client.shop.chips;

/// <summary>Chips drop onto their stacks while a balance counts up.</summary>
public sealed class BuyChipsAnimation : Component
{
    public Label BalanceText = null!;
    public Node StackParent = null!;
    public string[] ChipTemplates = StackDisplay.ShopChips;
    public StackDisplay[] Stacks = StackDisplay.Heap();
    public AudioSource Sound = new();

    private bool prebuilt;

    public Steps ShowAnimation(double start, double end, float duration)
    {
        this.Show();
        Sound.PlayOnce("sounds/win1");
        // With nothing to count up, the final balance is written at once and no chips drop, though
        // the sound has played.
        if (start >= end)
        {
            BalanceText.Text = end.WholeChips();
            yield break;
        }
        PreBuild();
        foreach (var stack in Stacks) stack.BuildAnimated(StackParent, this, duration, ChipTemplates, true);
        yield return Wait.For(Celebration.CountBalance(BalanceText, start, end, duration));
    }

    protected override void Build()
    {
        Node.Add(Sound);
        this.Size(320, 352);
        Compose(Celebration.Showpiece(StackParent = Box(), Kit.Line("", 18).Key("bonusshop", "SUCCESS_CHIPS"), BalanceText = Celebration.Number()));
    }

    // Not before it is needed: most evenings pass without it.
    private void PreBuild()
    {
        if (prebuilt) return;
        prebuilt = true;
        foreach (var stack in Stacks) stack.PreBuildForAnimation(StackParent, ChipTemplates, true);
    }
}
