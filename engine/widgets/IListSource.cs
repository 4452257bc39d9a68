namespace engine.widgets;

/// <summary>Knows the rows of a <see cref="RecyclingList"/>.</summary>
public interface IListSource
{
    int CountRows(RecyclingList list);
    float HeightOf(RecyclingList list, int row);

    /// <summary>Takes a row with <see cref="RecyclingList.Take"/> and fills it.</summary>
    IHasNode ViewOf(RecyclingList list, int row);
}
