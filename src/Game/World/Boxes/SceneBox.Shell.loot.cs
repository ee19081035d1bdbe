namespace Tavrin.World;

// Shell: a box keeps neither its row nor its goods.
public sealed partial class SceneBox
{
    public int ConfigId { get; private set; }

    public void SetId(int boxId) => ConfigId = boxId;

    public void SetGoodsIdList(List<(int Id, int Count)> goods) { }
}
