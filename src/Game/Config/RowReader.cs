namespace Tavrin.Config;

/// <summary>
/// Hands a row class its columns, which it must ask for in their order.
/// What cannot be read is logged and gives 0, an empty text or an empty array.
/// </summary>
public abstract class RowReader
{
    public abstract int Int(string column);
    public abstract float Float(string column);
    public abstract string Text(string column);
    public abstract int[] Ints(string column);
    public abstract float[] Floats(string column);
    public abstract string[] Texts(string column);
}
