namespace Tavrin.Config;

/// <summary>A row class of a config table. The build writes them from the first lines of the .table files.</summary>
public interface IConfigRow
{
    /// <summary>Takes every column from the reader, in their order.</summary>
    void Read(RowReader row);
}
