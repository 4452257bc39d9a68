using System.Globalization;

namespace client.lobby.chooser;

/// <summary>The key tag on a game's tile: the player's level, and how far it is to the next one.</summary>
public sealed class LevelBadge : Component
{
    public Image Ground = null!, Progress = null!;
    public Label Text = null!;

    /// <param name="level">Counted from 0; shown from 1.</param>
    /// <param name="progress">In percent.</param>
    public void Put(int level, double progress)
    {
        Text.Text = (level + 1).ToString(CultureInfo.InvariantCulture);
        Text.FitInto(22, 26);
        Progress.Fill = (float)(progress / 100);
    }

    protected override void Build()
    {
        this.Size(91, 42);
        Compose(
            Ground = Picture("tiles/level-tag").Stretch(),
            Text = Kit.Amount("1").In(Look.BrassLight).At(Edge.Centre, -9),
            Bar(Look.Night600), Progress = Bar(Look.Brass));
    }

    private static Image Bar(Color colour)
    {
        var bar = new Image { Color = colour, Corners = 4, TakesClicks = false };
        return bar.Size(30, 7).At(Edge.Left, 51.5f);
    }
}
