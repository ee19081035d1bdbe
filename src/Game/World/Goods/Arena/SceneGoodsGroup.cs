using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A gun rack with goods on it. The server calls <see cref="Init"/>, spawns it, and later calls <see cref="CreateGoods"/>.</summary>
public sealed partial class SceneGoodsGroup : NetWorkBehaviourBase
{
    [Synced(nameof(OnLayoutChange))] public partial GoodsGroupLayout _layout { get; set; }

    public GoodsGroupLayout Network_layout => _layout;

    /// <summary>Client: the rack.</summary>
    public SceneObject? groupModel => Get<ClientModelDisplay>()?.modelObj;

    /// <summary>The model of a rack; empty for none.</summary>
    public static string GetPath(GoodsGroupLayout layout) => layout switch
    {
        GoodsGroupLayout.GunRack => BATTLE_RES_NAME.RES_GUNRACK,
        GoodsGroupLayout.GunRack2 => BATTLE_RES_NAME.RES_GUNRACK2,
        GoodsGroupLayout.GunRack3 => BATTLE_RES_NAME.RES_GUNRACK3,
        GoodsGroupLayout.GunRack4 => BATTLE_RES_NAME.RES_GUNRACK4,
        GoodsGroupLayout.GunRack5 => BATTLE_RES_NAME.RES_GUNRACK5,
        _ => "",
    };

    public void Init((GoodsGroupLayout Layout, Vector3 Position, Vector3 EulerAngles) setting)
    {
        _layout = setting.Layout;
        Transform.SetPositionAndRotation(setting.Position, Maths.Euler(setting.EulerAngles));
    }

    /// <summary>Server: lays the goods on the rack.</summary>
    /// <param name="goodsGroupLayoutSetting">The rack's body, for a server that has no models.</param>
    /// <param name="layoutSettings">The goods, in the rack's frame.</param>
    /// <param name="goodsMap">Gets each item with its place in the world, so that the caller can put it back.</param>
    public void CreateGoods(
        GoodsGroupLayoutSetting goodsGroupLayoutSetting,
        IEnumerable<(int ConfigId, Vector3 Position, Vector3 EulerAngles)> layoutSettings,
        IDictionary<Item, (int ConfigId, Vector3 Position, Vector3 EulerAngles)> goodsMap)
    {
        if (!NetworkClient.IsActive) goodsGroupLayoutSetting.SceneObject.Instantiate(SceneObject);
        foreach (var (configId, position, euler) in layoutSettings)
        {
            var place = Placement.Of(Transform).Apply(Placement.FromEuler(position, euler));
            if (GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(configId, place.Position, place.Euler, count: 0)?.Get<Item>() is { } item)
                goodsMap[item] = (configId, place.Position, place.Euler);
        }
    }

    void OnLayoutChange(GoodsGroupLayout old, GoodsGroupLayout layout)
    {
        if (groupModel == null && GetPath(layout) is { Length: > 0 } path) SceneObject.GetOrAdd<ClientModelDisplay>().Display(path);
    }
}
