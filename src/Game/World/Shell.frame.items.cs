namespace Tavrin.World;

// Shell: what the battle's frame asks of the goods. Delete this file when the real classes come.
public static class GoodsConfigUtils
{
    public static bool CheckHighLevelGoods(int itemId) => false;
}

public partial class GoodsBehaviour
{
    public void HostShowModel() { }
    public void HostRecyleModelToPool() { }
}
