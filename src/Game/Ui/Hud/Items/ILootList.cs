namespace Tavrin.Ui;

/// <summary>A list of things within reach, as keys work it.</summary>
public interface ILootList
{
    /// <summary>The rows that it offers now; 0 while it is hidden or folded.</summary>
    int OfferedRows { get; }

    LootCursor Cursor { get; }

    void MoveCursor(int step);

    void PickAtCursor();
}
