using core.models;

namespace client.games.casino.roulette.overlay;

/// <summary>A roulette tile that carries a title and follows nothing. The tile of a table that is played is the controller's own.</summary>
public sealed class RouletteGamePreview : MultiTableEntry
{
    private readonly RouletteMultitableHelper helper;

    public RouletteGamePreview(GameCore game, Node display, string name) : base(game, display)
    {
        helper = display.Get<RouletteMultitableHelper>()!;
        SetTitle(name);
    }

    public override void SetTitle(string title) => helper.Title.Text = title;
}
