namespace Tavrin.World;

/// <summary>The goods of one class of airdrop goods, with their weights in the same order.</summary>
public sealed record ParadropWeigthData(int[] Ids, int[] Weigths)
{
    public int WeigthTotal { get; } = Weigths.Sum();
}
