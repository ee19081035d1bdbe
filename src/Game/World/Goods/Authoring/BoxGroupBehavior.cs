namespace Tavrin.World;

/// <summary>Shows the box points of a kind of building.</summary>
public sealed class BoxGroupBehavior : PointGroupBehavior
{
    public const string BoxGroupPrefix = "BoxGroup";

    public BoxGourpSetting? Setting;

    public void SetSetting()
    {
        Begin(Setting, BoxGroupPrefix);
        foreach (var point in Setting?.BoxSettings ?? []) AddPoint(point.Name, point.Position, point.Rotation, point.Scale).Add<BoxGroup>();
    }
}
