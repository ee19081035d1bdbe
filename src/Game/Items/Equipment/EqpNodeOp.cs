namespace Tavrin.Items;

/// <summary>What last happened to the slot of a weapon part.</summary>
public enum EqpNodeOp
{
    NONE = 0,
    ADD = 1,
    CHANGE = 2,
}
