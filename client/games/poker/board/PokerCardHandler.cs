using core.models.poker;

namespace client.games.poker.board;

/// <summary>The board: five cards that are laid out at once, or dealt, turned up and acknowledged to the server.</summary>
public sealed partial class PokerCardHandler : Component
{
    /// <summary>The number of a card that is dealt face down.</summary>
    public const int CARD_BACK = PlayingCard.Hidden;

    /// <summary>Cards land on the board a little larger than they leave the dealer.</summary>
    public const float BoardScale = 1.2f;

    // A card on the board is larger than this by a fifth.
    internal const float CardWidth = 65;

    public Func<PlayingCard> cardPrefab = static () => Kit.Card(width: CardWidth).Named("Card").At(Edge.Centre);
    public Node cardContainer = null!;

    /// <summary>The five places of the board.</summary>
    public Node[] tableCardPositions = [];
    public AudioSource audioSource = null!;
    public Sound? dealSound;

    /// <summary>Seconds for one flight or one turn, and between two cards of the flop.</summary>
    public float cardAnimDuration = 0.3f, waitBetweenCards = 0.15f;

    /// <summary>The flop, the turn and the river.</summary>
    public readonly Card[] tableCards = new Card[5];

    private PokerGameWindow wnd = null!;
    private TexasHoldem game = null!;
    private bool initialized;

    /// <summary>Shows the board of a table as it is, without motion.</summary>
    public void InitializeWindow(TexasHoldem table, PokerGameWindow caller)
    {
        (wnd, game) = (caller, table);
        if (!initialized) CreateCards();
        foreach (var card in tableCards) card.StopAnimation(true);
        StopAll();
        Run(InitWindowRoutine());
    }

    public void HideAllCards()
    {
        if (!initialized) return;
        foreach (var card in tableCards) card.SetEnabled(false);
    }

    /// <summary>Dims the cards that are no part of the winning hand.</summary>
    public void HighlightWinningCards()
    {
        for (var i = 0; i < game.cards.Count && i < tableCards.Length; i++)
            tableCards[i].Light(game.winning_cards.Contains(game.cards[i]));
    }

    protected override void OnDisabled()
    {
        if (!initialized) return;
        foreach (var card in tableCards) card.StopAnimation(true);
        KillCurrentAnim();
    }

    private void CreateCards()
    {
        for (var i = 0; i < tableCards.Length; i++)
        {
            var card = cardPrefab();
            card.TakesClicks = false;
            cardContainer.Holding(card);
            var shade = Kit.CardShade(CardWidth * BoardScale);
            tableCardPositions[i].Holding(shade);
            tableCards[i] = new Card(card, shade);
            tableCards[i].Set(true, CARD_BACK, "created");
            tableCards[i].SetEnabled(false);
        }
        initialized = true;
    }

    private Steps InitWindowRoutine()
    {
        HideAllCards();
        while (!game.game_state_received) yield return Wait.Frame;
        if (game.IsOver()) yield break;
        for (var i = 0; i < game.cards.Count && i < tableCards.Length; i++) Lay(i, game.cards[i]);
    }

    private void Lay(int idx, int card)
    {
        tableCards[idx].Set(true, card, "window init");
        PutOnTable(tableCards[idx], idx);
    }

    private void PutOnTable(Card c, int idx)
    {
        c.tr.WorldPosition = tableCardPositions[idx].WorldPosition;
        c.tr.WorldRotation = tableCardPositions[idx].WorldRotation;
        c.tr.Scale = new Vector3(BoardScale);
    }
}
