namespace Tavrin.World;

/// <summary>Goods in a player's bag.</summary>
public sealed class OnPlayerGoodsBehaviour : GoodsBehaviour;
