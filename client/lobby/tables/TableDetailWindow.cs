using core.models.lobby;
using core.models.poker;
using core.state;

namespace client.lobby.tables;

/// <summary>A window about one table of the list; it follows the table's details while it is open.</summary>
public abstract class TableDetailWindow : DataDisplayWindow
{
    private readonly Subscriptions subscriptions = new();

    public Node ListContent = null!;

    /// <summary>The instance name of the table it is about.</summary>
    protected abstract string Table { get; }

    public void OnUpdateInfo(Message message)
    {
        if ((message.data as Record)?["item"] is not GameListItemHoldem row || row.iname != Table) return;
        DataReady();
        Clear();
        var info = QuorraObj.From<ExtInfo>(row.info);
        Tell(row, info);
    }

    /// <summary>Fills the emptied list.</summary>
    protected abstract void Tell(GameListItemHoldem row, ExtInfo info);

    protected void Follow()
    {
        Global.clearXpGiftCart();
        subscriptions.Add(TexasHoldem.list, GameListCallbacks.UPDATE_INFO, OnUpdateInfo);
    }

    /// <summary>Whether it had been following until now.</summary>
    protected bool StopFollowing() => subscriptions.Clear();

    protected void Clear()
    {
        while (ListContent.Children.Count > 0) ListContent.Children[^1].Destroy();
    }
}
