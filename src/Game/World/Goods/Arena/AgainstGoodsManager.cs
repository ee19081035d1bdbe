using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Arms whoever joins an arena, keeps its racks and goods points full, and clears away what is dropped.</summary>
public sealed class AgainstGoodsManager : NetBehaviourSingleBase
{
    /// <summary>What lies on its point, and so is replaced when it is taken.</summary>
    readonly Dictionary<Item, (int Id, Vector3 Position, Vector3 EulerAngles)> goodsMap = [];

    /// <summary>The racks stay empty during the warm-up.</summary>
    readonly Queue<Action> onServerReadyStartHandle = [];

    readonly Subscriptions listeners = new();

    static AgainstGoodsConfigCache Config => AgainstGoodsConfigCache.Instance;

    public override void onServerAddListener()
    {
        listeners.Add(Events.ON_GOODS_PUTDOWN, OnPutDown);
        listeners.Add(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);
        listeners.Add(Events.SERVER_AGAINST_BATTLE_START, onServerReadyBattleStart);
    }

    public override void onServerStart()
    {
        var mapId = TavrinNetworkManager.Instance?.mapID ?? 0;
        foreach (var point in Config.GetGoodsPoint(mapId) ?? []) CreateGoods(point);
        CreateGroups(mapId);
    }

    public override void onServerRemoveListener() => listeners.Clear();

    public override void onServerClear() => ItemPool.Instance.Dispose();

    /// <summary>Server: a gun with its parts, loaded.</summary>
    public void IssueGun(CharacterNetCore player)
    {
        var inventory = player.ItemNetComp;
        if (Config.RespawnWeapon.Length > 0 && Make(Config.RespawnWeapon.RandomPick()) is { } weapon)
        {
            inventory.Server_PickupWeapon(weapon, BagNoWeaponType.NO_WEAPON);
        }
        foreach (var partId in Config.RespawnParts)
        {
            if (Make(partId) is not { } part) continue;
            // The parts of his last gun were in the bag, and are on this one already.
            if (inventory.CheckPickupSlot(part)) inventory.PickUpWeaponSlot(part);
            else NetworkServer.Destroy(part.SceneObject);
        }
        inventory.OnReloaded();
    }

    protected override void OnCreated()
    {
        base.OnCreated();

        // Goods copy the reach when they are made, and the first of them arrive together with this manager.
        if (NetworkClient.IsActive) GoodsGridChecker.BeginBattle(GoodsGridChecker.ExtraReachMetres);
    }

    void CreateGoods((int Id, Vector3 Position, Vector3 EulerAngles) point)
    {
        if (GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(point.Id, point.Position, point.EulerAngles, 0)?.Get<Item>() is not { } item) return;
        goodsMap[item] = point;
        item.OnItemCollected += OnPickUp;
    }

    void CreateGroups(int mapId)
    {
        foreach (var place in Config.GetGoodsGroup(mapId) ?? [])
        {
            if (Config.GetAgainstGoodsGroupLayout(place.Layout) is not var (layout, goods))
            {
                Log.logError($"map:{mapId} Can not get setting,please check.");
                return;
            }
            if (BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_SCENE_GOODSGROUP) is not { } rack)
            {
                Log.logError(RESOURCES_RES_NAME.COMMON_SCENE_GOODSGROUP + " is not exist.");
                return;
            }
            if (rack.Get<SceneGoodsGroup>() is not { } group) continue;
            group.Init(place);
            onServerReadyStartHandle.Enqueue(() => group.CreateGoods(layout, goods, goodsMap));
            NetworkServer.Spawn(rack);
        }
    }

    void onServerReadyBattleStart()
    {
        var watched = goodsMap.Keys.ToList();
        while (onServerReadyStartHandle.TryDequeue(out var fill)) fill();
        foreach (var item in goodsMap.Keys.Except(watched)) item.OnItemCollected += OnPickUp;
    }

    /// <summary>Only when it was really taken: the event of a pick-up also comes for one that is refused.</summary>
    void OnPickUp(Item item)
    {
        item.OnItemCollected -= OnPickUp;
        if (goodsMap.Remove(item, out var point)) CreateGoods(point);
    }

    void OnPutDown(Item item)
    {
        var isWorthKeeping = item is AgainstItemWeapon { SyncCurAmmo: > 0 } && GoodsConfigUtils.CheckHighLevelGoods(item.ItemId);
        if (!isWorthKeeping) NetworkServer.Destroy(item.SceneObject);
    }

    void onServerAddPlayer(uint playerId)
    {
        if (CharacterManager.GetCharacterServer(playerId) is not { } player) return;
        foreach (var ammoId in Config.NormalWeaponAmmoIds)
            if (Make(ammoId, BagRules.Unlimited)?.OnItemCollect(playerId) is { } ammo) player.CharDataOwner.AddItemToBag(ammo);
        IssueGun(player);
        foreach (var armorId in Config.RespawnArmor)
        {
            if (armorId == 0) Log.logError("下发防具配置错误");
            else if (Make(armorId) is { } armor) player.ItemNetComp.PickUpEquipment(armor);
        }
    }

    static Item? Make(int configId, int count = 1) => GoodsCreator.SpawnGoods<Item>(configId, count);
}
