using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Shows the points of a kind of building as child objects, for whoever lays them out. A battle has none of these.</summary>
public abstract class PointGroupBehavior : Component
{
    public SceneObject? modelObj;
    public List<SceneObject> modelObjs = [];
    public RefreshEnable RefreshEnable = RefreshEnable.E;
    public BattleArea BattleArea;

    /// <summary>Takes over the class and the area of a group, and removes the points that were shown before.</summary>
    protected void Begin(HotZoneKindSetting? setting, string prefix)
    {
        if (setting != null)
        {
            RefreshEnable = setting.RefreshEnable;
            BattleArea = setting.BattleArea;
        }
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
        {
            var child = Transform.GetChild(i).SceneObject;
            if (child.Name.StartsWith(prefix, StringComparison.Ordinal)) child.DestroyNow();
        }
    }

    protected SceneObject AddPoint(string name, Vector3 position, Vector3 euler, Vector3 scale)
    {
        var point = new SceneObject(name, SceneObject);
        point.Transform.SetLocal(position, Maths.Euler(euler), scale);
        return point;
    }
}
