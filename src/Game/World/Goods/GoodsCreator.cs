using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>
/// The one place where the server makes items. The type argument names how clients show them; a count of 0 stands for
/// the stack that the goods row gives. Every form gives null when the template is missing.
/// </summary>
public static class GoodsCreator
{
    /// <summary>Goods at a place in the world.</summary>
    /// <param name="rotation">Pitch, yaw and roll.</param>
    public static SceneObject? SpawnGoods<T>(int configId, Vector3 position, Vector3 rotation, uint count) where T : GoodsBehaviour
    {
        if (Configs.BattleItemRefresh.ContainsKey(configId)) return SpawnGoods<T>(configId, GetLoadPath(configId), position, rotation, count);
        if (Create(GetLoadPath(configId)) is not { } goods) return null;
        goods.Transform.SetPositionAndRotation(position, Maths.Euler(rotation));
        var kind = ItemConfigUtils.GetItemType(configId);
        if (kind is ItemType.UnCombat or ItemType.Grenade) InitItem(configId, goods, kind, typeof(T).Name, Math.Max(count, 1), Item.Nobody);
        return Spawn(goods);
    }

    /// <summary>Goods from a template of the caller's choice; null without a goods row.</summary>
    public static SceneObject? SpawnGoods<T>(int configId, string path, Vector3 position, Vector3 rotation, uint count) where T : GoodsBehaviour
    {
        if (!Configs.BattleItemRefresh.TryGetValue(configId, out var row) || Create(path) is not { } goods) return null;
        goods.Transform.SetPositionAndRotation(position + row.ModelPos.ToVector3('|'), Maths.Euler(rotation + row.ModelRotate.ToVector3('|')));
        return SpawnByRow<T>(configId, goods, count, Item.Nobody);
    }

    /// <summary>An item that goes straight into a bag, and so is shown by nothing.</summary>
    public static T? SpawnGoods<T>(int configId, int count) where T : Item
    {
        if (Create(GetLoadPath(configId)) is not { } goods) return null;
        goods.Transform.Position = Const.OUT_POS;
        if (Spawn(goods).Get<T>() is not { } item) return null;
        item.SetId(configId);
        item.Count = count;
        return item;
    }

    /// <summary>Goods that hang below a networked object, on clients too.</summary>
    public static SceneObject? SpawnGoods<T>(int configId, NetworkIdentity parent, uint count) where T : GoodsBehaviour =>
        SpawnBelow<T>(configId, parent.Transform, count, (int)parent.NetId);

    /// <summary>Goods that hang below an object of a host's own scene.</summary>
    public static SceneObject? SpawnGoodsHost<T>(int configId, Transform parent, uint count) where T : GoodsBehaviour =>
        SpawnBelow<T>(configId, parent, count, Item.Nobody);

    /// <summary>Clothes, which need a row in Avatar instead of a goods row.</summary>
    public static SceneObject? SpawnClothesGoods<T>(int configId, Vector3 position, Vector3 rotation, uint count) where T : GoodsBehaviour
    {
        if (Create(GetLoadPath(configId), errorSeparator: ": ") is not { } goods) return null;
        goods.Transform.SetLocal(position, Maths.Euler(rotation), Vector3.One);
        if (Configs.Avatar.ContainsKey(configId)) InitItem(configId, goods, ItemType.Clothes, typeof(T).Name, count, Item.Nobody);
        return Spawn(goods);
    }

    /// <summary>Makes the item of a new object what it is to be.</summary>
    /// <param name="name">The class of <see cref="GoodsBehaviour"/> that shows it.</param>
    /// <param name="parent">The network id of what it hangs below.</param>
    public static void InitItem(int configId, SceneObject goods, ItemType kind, string name, uint count, int parent)
    {
        if (goods.Get<Item>() is not { } item) return;
        item.SetId(configId);
        item.GoodsBehaviorType = name;
        item.Count = (int)count;
        item.Parent = parent;
    }

    /// <summary>The template of an item in the mode that is played.</summary>
    public static string GetLoadPath(int configId) => TavrinNetworkManager.Instance?.curPlayMode switch
    {
        EPlayMode.SurvivalMode or EPlayMode.TrainingMode => SurvivalGoodsPrefabPath.GetLoadPath(configId),
        EPlayMode.AgainstMode => AgainstGoodsPrefabPath.GetLoadPath(configId),
        _ => "",
    };

    static SceneObject? SpawnBelow<T>(int configId, Transform parent, uint count, int parentNetId)
    {
        if (Create(GetLoadPath(configId)) is not { } goods) return null;
        goods.Transform.SetParent(parent);
        goods.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        return SpawnByRow<T>(configId, goods, count, parentNetId);
    }

    static SceneObject SpawnByRow<T>(int configId, SceneObject goods, uint count, int parentNetId)
    {
        if (Configs.BattleItemRefresh.TryGetValue(configId, out var row))
        {
            goods.Transform.LocalScale = new Vector3(row.ModelScale);
            InitItem(configId, goods, ItemConfigUtils.GetItemType(configId), typeof(T).Name, count == 0 ? (uint)row.RefreshNumber : count, parentNetId);
        }
        return Spawn(goods);
    }

    static SceneObject? Create(string path, string errorSeparator = "")
    {
        if (BattleHelper.LoadResourcesPrefab(path) is { } template) return template.Instantiate();
        Log.logError($"{path}{errorSeparator}is not exist");
        return null;
    }

    static SceneObject Spawn(SceneObject goods)
    {
        NetworkServer.Spawn(goods);
        return goods;
    }
}
