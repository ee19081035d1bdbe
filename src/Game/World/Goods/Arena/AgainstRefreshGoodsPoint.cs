/*
 * Runs a timed supply of goods on the server. The battle's start event begins a countdown whose
 * length depends on the point's type; at zero, goods are drawn at random and spawned at this
 * place. Collecting them starts the next countdown, with the refresh interval in place of the
 * first cooldown. Init must set the type before the battle starts, since a point left at None
 * draws nothing.
 */
using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A place in an arena that delivers one high-end weapon or item, and another a while after that was taken.</summary>
public sealed partial class AgainstRefreshGoodsPoint : NetWorkBehaviourBase
{
    /// <summary>
    /// Not synced, so clients learn it only as an argument of the pickup call; -1 until Init.
    /// </summary>
    int _idx = -1;

    [Synced(nameof(InitializedType))] public partial AgainstRefreshPointType _againstRefreshPointType { get; set; }

    /// <summary>The seconds of the whole countdown.</summary>
    [Synced] public partial int _coldTime { get; set; }

    [Synced(nameof(UpdateColdTime))] public partial int _remainColdTime { get; set; }

    static AgainstGoodsConfigCache Config => AgainstGoodsConfigCache.Instance;

    public void Init(int idx, AgainstRefreshPointType againstRefreshPointType)
    {
        _idx = idx;
        _againstRefreshPointType = againstRefreshPointType;
    }

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_START_BATTLE, OnBattleStart);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_START_BATTLE, OnBattleStart);

    void OnBattleStart() => CountDown(Config.HighendWeaponCooldown, Config.HighendItemCooldown);

    void OnChildItemCollected(Item item)
    {
        // Unsubscribing first keeps a dropped item from starting another countdown when it is
        // collected again.
        item.OnItemCollected -= OnChildItemCollected;
        CountDown(Config.HighendWeaponRefreshInterval, Config.HighendItemRefreshInterval);
        var owner = CharacterManager.GetCharacterServer((uint)item.ownerId);
        // Without an owner only this call is skipped; the countdown already runs.
        if (owner != null) TargetDotGoodsPickUp(owner.PlayedBy, owner.NetId, item.ItemId, _idx);
    }

    void CountDown(int weaponSeconds, int itemSeconds) => StartRoutine(WaitColdTimeCreate(_againstRefreshPointType switch
    {
        AgainstRefreshPointType.Weapon => weaponSeconds,
        AgainstRefreshPointType.Item => itemSeconds,
        _ => 0,
    }));

    IEnumerator WaitColdTimeCreate(int coldTime)
    {
        _coldTime = coldTime;
        // Each step writes the synced value: 3 goes 3, 2, 1, 0, and goods come after three waits.
        // Zero seconds skips the wait.
        for (_remainColdTime = coldTime; _remainColdTime > 0; _remainColdTime--) yield return Wait.Seconds(1);
        CreateGoods();
    }

    void CreateGoods()
    {
        var drawn = _againstRefreshPointType switch
        {
            AgainstRefreshPointType.Weapon => Config.RandomRefreshWeaponId(1),
            AgainstRefreshPointType.Item => Config.RandomRefreshItemId(1),
            _ => [],
        };
        foreach (var (id, _) in drawn)
        {
            var goods = GoodsCreator.SpawnGoods<AgainstRefreshGoodsBehaviour>(id, Transform.Position, Transform.Euler, 0);
            // The next countdown hangs on this subscription.
            goods?.Get<Item>()?.OnItemCollected += OnChildItemCollected;
        }
    }
}
