namespace client.lobby.chooser;

// Unfolding and folding, one category after the other.
public sealed partial class GameChooserComponent
{
    private const float Stagger = 0.1f;
    private const int Staggered = 5;

    private Routine? animation;

    public AudioSource OpenSound = new(Assets.Sound("sounds/open"));

    public void OpenCategory(Game g) => Animate(Open(g));

    public void CloseCategory(Game g) => Animate(Close(g));

    public void CloseAndOpen(Game close, Game open) => Animate(Close(close), Open(open));

    /// <summary>Puts every tile where its motion would have ended, and takes clicks again.</summary>
    public void InterruptAnimation()
    {
        if (animating)
        {
            Stop(animation);
            for (var i = 0; i < games.Count; i++) Settle(games[i], i == currentCategory);
        }
        (animating, leader) = (false, null);
        TellWhoStays();
    }

    /// <summary>Closes a category without any motion.</summary>
    public void CloseImmediate(Game g)
    {
        Settle(g, false);
        currentCategory = -1;
    }

    /// <summary>Shows the row as it is at first.</summary>
    public void CloseCategories()
    {
        InterruptAnimation();
        if (currentCategory >= 0)
        {
            games[currentCategory].OnClose?.Invoke();
            CloseImmediate(games[currentCategory]);
        }
        ResetAlignment();
    }

    private void Animate(params Steps[] parts)
    {
        if (animating) return;
        animating = true;
        animation = Run(All());

        Steps All()
        {
            foreach (var part in parts) yield return Wait.For(part);
            animating = false;
        }
    }

    private Steps Open(Game g)
    {
        OpenSound.Play();
        g.OnOpen?.Invoke();
        g.Display.IsOpen = true;
        g.Display.Arrow.Show();
        g.Display.ArrowClips.Play("subgame_arrow_open");
        for (var i = 0; i < g.SubGames.Length; i++)
        {
            g.SubGames[i].Display.Clips.Play(SubGameTile.Opening);
            if (i < Staggered) yield return Wait.Seconds(Stagger);
        }
        while (g.SubGames.Length > 0 && g.SubGames[^1].Display.Clips.IsPlaying) yield return Wait.Frame;
    }

    private static Steps Close(Game g)
    {
        g.Display.IsOpen = false;
        g.Display.ArrowClips.Play("subgame_arrow_close");
        g.OnClose?.Invoke();
        for (var i = g.SubGames.Length - 1; i >= 0; i--)
            g.SubGames[i].Display.Clips.Play(SubGameTile.Closing);
        while (g.SubGames.Length > 0 && g.SubGames[0].Display.Clips.IsPlaying) yield return Wait.Frame;
    }

    private static void Settle(Game g, bool open)
    {
        g.Display.IsOpen = open;
        g.Display.ArrowClips.Stop();
        g.Display.Arrow.Show(open);
        g.Display.Arrow.Color = Color.White;
        g.Display.Arrow.Rect.AnchoredPosition = g.Display.Arrow.Rect.AnchoredPosition with { X = 13 };
        foreach (var sub in g.SubGames)
        {
            sub.Display.Clips.Stop();
            sub.Display.Openness = open ? 1 : 0;
        }
    }
}
