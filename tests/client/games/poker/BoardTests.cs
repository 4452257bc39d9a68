using client.ui.kit;
using core.models.poker;

namespace tests.client.games.poker;

public sealed class BoardTests
{
    [Fact]
    public void A_flop_that_the_window_deals_itself_lies_like_the_boards_and_goes_with_a_redraw()
    {
        using var player = new SeatedPlayer();
        var window = SeatedPlayer.Window;
        var board = window.CardHandler;
        player.Until(() => SeatedPlayer.Table.cards.Count == 3 && board.tableCards[2] is { Picture.Card: > 0, anim: null });

        var deal = window.Run(window.AnimDealFlop());
        player.Until(() => !deal.IsRunning, 3);

        var dealt = board.cardContainer.Children.Skip(board.tableCards.Length).Select(card => card.Get<PlayingCard>()!).ToList();
        Assert.Equal(SeatedPlayer.Table.cards.Take(3), dealt.Select(card => card.Card));
        foreach (var (card, beneath) in dealt.Zip(board.tableCards))
        {
            Assert.Equal(0, Vector3.Distance(beneath.tr.WorldPosition, card.Node.WorldPosition), 0.5);
            Assert.Equal(MathF.Abs(beneath.tr.Rect.Width * beneath.tr.Scale.X), MathF.Abs(card.Rect.Width * card.Node.Scale.X), 0.5);
        }
        window.ReRenderState();
        Assert.DoesNotContain(dealt, card => card.Exists());
    }

    [Fact]
    public void Cards_that_are_no_part_of_the_winning_hand_lie_in_the_shade_until_the_next_one()
    {
        using var player = new SeatedPlayer();
        var board = SeatedPlayer.Window.CardHandler;
        player.Until(() => Array.Exists(board.tableCards, card => card.Picture.Color.A < 1), 600);
        Assert.Equal(board.tableCards.Select(card => card.Picture.Color.A < 1), Shades());
        player.Until(() => SeatedPlayer.Table.cards.Count == 0);
        Assert.DoesNotContain(true, Shades());

        IEnumerable<bool> Shades() => board.tableCardPositions.Select(place => place.Children[0].ActiveInScene);
    }

    [Fact]
    public void A_folded_hand_is_named_once_the_cards_that_make_it_are_seen()
    {
        using var player = new SeatedPlayer();
        player.Sit();
        var (last, said) = (SeatedPlayer.Window.CardHandler.tableCards[2], SeatedPlayer.Window.ControlPanel.FoldedText);

        while (true)
        {
            player.Until(() => IsFlopComing() || SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
            if (IsFlopComing()) break;
            player.Wait(1);
            player.Act(0);
        }
        Assert.Equal(Localized.Get("game", "FOLDED_CARDS"), said.Text);
        player.Until(() => last is { Picture.Card: > 0, anim: null }, 3);
        player.Wait(0.25);
        Assert.Equal(Localized.Get("game", SeatedPlayer.Table.self_hand_rank), said.Text);

        bool IsFlopComing() => SeatedPlayer.Table is { self_folded: true, state: TableState.DEAL_FLOP, cards.Count: 3 } && last.anim != null
            && last.Picture.Card <= 0;
    }
}
