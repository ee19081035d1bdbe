namespace Tavrin.World;

/// <summary>How richly a group of goods, boxes or food tables is stocked; A is the richest.</summary>
public enum RefreshEnable
{
    A,
    B,
    C,
    D,
    E,
}
