namespace Tavrin.World;

/// <summary>Shows the goods points of a kind of building.</summary>
public sealed class GoodsGroupBehavior : PointGroupBehavior
{
    public const string GoodsGroupPrefix = "GoodsGroup";

    public GoodsGourpSetting? Setting;

    public void SetSetting()
    {
        Begin(Setting, GoodsGroupPrefix);
        foreach (var point in Setting?.GoodsSettings ?? []) AddPoint(point.Name, point.Position, point.Rotation, point.Scale).Add<GoodsGroup>();
    }
}
