namespace Tavrin.World;

/// <summary>Goods that lie in the world.</summary>
public class OnGroundGoodsBehaviour : GoodsBehaviour;
