namespace Tavrin.Network;

/// <summary>What happened to a synchronised list; the numbers travel.</summary>
public enum EListChange : byte
{
    Add = 0,
    Clear = 1,
    Insert = 2,
    RemoveAt = 3,
    Set = 4,
}
