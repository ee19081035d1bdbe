namespace Tavrin.Network;

/// <summary>What happened to a synchronised dictionary; the numbers travel.</summary>
public enum EDictionaryChange : byte
{
    Add = 0,
    Clear = 1,
    Remove = 2,
    Set = 3,
}
