namespace client.games.poker.board;

/// <summary>One card of the board with what it is doing. It does one thing at a time.</summary>
/// <param name="shade">Lies in the card's place, under it.</param>
public sealed class Card(PlayingCard picture, Image shade)
{
    private const float LosingAlpha = 0.5f;

    /// <summary>What is seen on the table.</summary>
    public readonly PlayingCard Picture = picture;

    /// <summary>Called when its motion ends, or is ended; for that one motion only.</summary>
    public Action<Card>? OnAnimationEnded;

    /// <summary>The running motion.</summary>
    public Routine? anim;

    /// <summary>What it is doing, also to be read in its object's name.</summary>
    public string? tag;

    private Component? animParent;

    public Node tr => Picture.Node;

    /// <summary>It is seen on the screen.</summary>
    [Given] public bool IsAlive => tr.Exists() && tr.ActiveInScene;

    [Given] public bool IsEnabled => tr.Active;

    public bool HasAnimation() => anim != null;

    public void Set(bool enabled, int card, string what)
    {
        SetEnabled(enabled);
        if (enabled) SetCardImage(card);
        SetTag(what);
    }

    public void SetEnabled(bool enabled)
    {
        Light(true);
        tr.Active = enabled;
    }

    /// <summary>A card that is no part of the winning hand lies in the shade.</summary>
    public void Light(bool wins)
    {
        Picture.Color = Color.White.WithAlpha(wins ? 1 : LosingAlpha);
        shade.Show(!wins);
    }

    /// <summary>Shows a card; a number below 1 is its back.</summary>
    public void SetCardImage(int card) => Picture.Card = card;

    public void SetTag(string what)
    {
        tag = what;
        tr.Name = GetName(what);
    }

    public static string GetName(string tag) => $"Card ({tag})";

    public void Animate(Steps routine, Component parent, string what)
    {
        StopAnimation(true);
        SetTag(what);
        animParent = parent;
        // A motion without any wait has ended here already.
        var running = parent.Run(AnimateInternal(routine));
        anim = running.IsRunning ? running : null;
    }

    public void StopAnimation(bool callAnimEnded)
    {
        if (anim == null) return;
        var (running, ended) = (anim, OnAnimationEnded);
        (anim, tag, OnAnimationEnded) = (null, null, null);
        animParent?.Stop(running);
        animParent = null;
        if (callAnimEnded) ended?.Invoke(this);
    }

    // Whatever ends the motion, an error too, the card counts as lying still.
    private Steps AnimateInternal(Steps routine)
    {
        try
        {
            yield return Wait.For(routine);
        }
        finally
        {
            anim = null;
        }
        var ended = OnAnimationEnded;
        (tag, OnAnimationEnded) = (null, null);
        ended?.Invoke(this);
    }
}
