namespace engine.widgets;

/// <summary>Knows the rows of a <see cref="RecyclingList"/>.</summary>
public interface IListSource
{
    int GetNumberOfCells(RecyclingList list);
    float GetCellViewSize(RecyclingList list, int row);

    /// <summary>Takes a row with <see cref="RecyclingList.Take"/> and fills it.</summary>
    IHasNode GetCellView(RecyclingList list, int row);
}
