namespace Tavrin.World;

/// <summary>Goods inside a death box. They show nothing.</summary>
public sealed class ExpressBoxGoodsBehaviour : GoodsBehaviour;
