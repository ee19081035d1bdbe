using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Server: fills a treasure box and puts it into the world. Every form gives null when the template is missing.</summary>
public static class BoxCreator
{
    /// <summary>The box of a row of TreasurBox.</summary>
    public static SceneObject? CreateBox(string path, int boxId, Vector3 position, Vector3 rotation) =>
        Create(path, boxId, position, Maths.Euler(rotation));

    public static SceneObject? CreateBox(string path, BoxLevel level, Vector3 position, Vector3 rotation) =>
        CreateBox(path, level, position, Maths.Euler(rotation));

    public static SceneObject? CreateBox(string path, BoxLevel level, Vector3 position, Quaternion rotation) =>
        Create(path, BoxConfigCache.Instance.GetBoxIdByLevel(level), position, rotation);

    /// <summary>Battle goods, then the ammunition of the guns among them, then perhaps loot for outside the battle.</summary>
    public static List<(int Id, int Count)> DrawContents(int boxId)
    {
        var boxes = BoxConfigCache.Instance;
        var count = 1 + RandomExtention.RandomWeight(boxes.BoxItemRefreshTimeTotal, boxes.BoxItemRefreshTime);
        var contents = SurvivalGoodsConfigCache.Instace.RandomGoodsIdByBoxLevel(count, boxes.GetBoxLevelByBoxID(boxId));
        AddAmmoIds(contents);
        contents.AddRange(boxes.CalcOutOfBattleGoodsByBoxID(boxId));
        return contents;
    }

    /// <summary>Appends packs of ammunition for each gun in the list.</summary>
    public static void AddAmmoIds(List<(int Id, int Count)> battleGoodsIds)
    {
        foreach (var (id, _) in battleGoodsIds.FindAll(static goods => GoodsConfigUtils.CheckNeedBulletCount(goods.Id) > 0))
            foreach (var ammoId in GoodsConfigCache.Instace.GetAmmoIds(id))
                battleGoodsIds.Add((ammoId, Configs.BattleItemRefresh.GetValueOrDefault(ammoId)?.RefreshNumber ?? 1));
    }

    static SceneObject? Create(string path, int boxId, Vector3 position, Quaternion rotation)
    {
        var contents = DrawContents(boxId);
        if (BattleHelper.LoadResourcesPrefab(path)?.Instantiate(position, rotation) is not { } created) return null;
        if (created.Get<SceneBox>() is { } box)
        {
            box.SetId(boxId);
            box.SetGoodsIdList(contents);
        }
        NetworkServer.Spawn(created);
        return created;
    }
}
