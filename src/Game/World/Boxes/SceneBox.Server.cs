/*
 * Keeps the box's health and stock on the server and releases the goods when it breaks. SetId
 * makes it whole and announces it as damageable, while SetGoodsIdList and AddBuffReward fill the
 * stock. TakeDamage passes through Hurt to OnDamagedHandler, which at the break spawns the goods
 * under a placeholder owner and tells the clients where they will land. After ReleaseSeconds,
 * OnTreasureComplete moves the goods there, frees them and destroys the box.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.World;

// Its health, and the goods that it lets go.
public sealed partial class SceneBox
{
    const int DragonBoxType = 1;
    /// <summary>Until its goods can be taken. The clients show them in flight for up to 0.6 of it.</summary>
    const float ReleaseSeconds = 1;
    /// <summary>Owns the goods while they fly, so that no player can take them.</summary>
    const int FlightOwner = int.MaxValue;
    const float ScatterMetres = 1;
    const float RingMetres = 0.6f;
    const float RingSearchHeight = 3;
    const float RingLiftMetres = 0.3f;
    const float GroundSearchMetres = 1000;

    /// <summary>The goods that came out at the break.</summary>
    public BoxData[] BoxDatas { get; private set; } = [];
    public BoxReward[] BoxRewards { get; private set; } = [];
    /// <summary>
    /// Kept apart from BoxRewards because these goods are spawned with a different behaviour.
    /// </summary>
    public BoxReward[] BuffBoxRewards { get; private set; } = [];

    /// <summary>Makes it a whole box of a row of TreasurBox.</summary>
    public void SetId(int boxId)
    {
        EventCenter.fire<IDamageable>(Events.SERVER_ADD_DAMAGEABLE, this);
        itemId = boxId;
        curHp = MaxHealth;
    }

    public void SetGoodsIdList(List<(int Id, int Count)> goods) => BoxRewards = ToRewards(goods);

    /// <summary>What a buff adds to its goods, in place of what was added before.</summary>
    public void AddBuffReward(List<(int Id, int Count)> goods) => BuffBoxRewards = ToRewards(goods);

    public void TakeDamage(DamageData data)
    {
        // A broken box stays in the world for ReleaseSeconds. Without the health check, a hit in
        // that time would break it again and spawn its goods twice.
        if (curHp < 1 || CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return;
        if (data.IsByBlast())
        {
            // A blast counts in full, without the hit sound or the weapon's multiplier.
            Hurt(attacker, data.ResultDamageVal);
        }
        else if (data.IsByWeapon() && PropDamage.OfWeapon(data, attacker, Transform) is { } damage)
        {
            Rpc_TakeDamageAudio();
            // The multiplier is looked up by weapon type: a damage of 20 with a multiplier of 1.5
            // takes 30.
            Hurt(attacker, damage * Row.WeaponMultiplier[(int)ItemConfigUtils.GetWeaponType(data.WeaponId)]);
        }
    }

    /// <summary>Lets one client report what came out: one of those that see the box, since no other hears its calls.</summary>
    public void AnyTargetDotOpenBox() =>
        TargetDotOpenBox(Identity.Observers.Values.FirstOrDefault(), [.. BoxDatas.Select(static data => data.ConfigId)]);

    /// <summary>
    /// A box that is cleared unbroken never reached the removal in OnDamagedHandler, so it is
    /// announced here too.
    /// </summary>
    public override void onServerClear() => EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);

    static BoxReward[] ToRewards(List<(int Id, int Count)> goods) => [.. goods.Select(static stack => new BoxReward(stack.Id, stack.Count))];

    void Hurt(CharacterNetCore attacker, float damage)
    {
        // The result is not held at 0 and may fall below it, which is why the checks ask for less
        // than 1.
        curHp -= PropDamage.Points(damage);
        var died = curHp < 1;
        attacker.SyncNetComp.targetDamageCallClient(attacker, damage, crit: false, DamagePart.Box, died);
        if (died) attacker.SyncNetComp.Rpc_AudioTrigger(AudioTriggerType.BREAK_UP_THE_JAR);
        OnDamagedHandler(attacker.NetId, died);
    }

    void OnDamagedHandler(uint causerId, bool isDie)
    {
        if (!isDie) return;
        // First, since a buff may add its goods in answer.
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_BROKE_JAR, causerId, NetId, itemId);
        boxCollider.Enabled = false;
        // Stored before the two calls below, which both send from it. Buff goods added after this
        // point no longer come out.
        BoxDatas = GenerateDatas();
        Rpc_TreasureBingo(BoxDatas);
        AnyTargetDotOpenBox();
        EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);
        // The box outlives its break by this delay, since it still has to release the goods.
        After(ReleaseSeconds, OnTreasureComplete);
    }

    BoxData[] GenerateDatas()
    {
        // Collected into an array first: this spawns the goods just once and gives the count of
        // places to draw. Two stacks and one buff stack make three.
        BoxData[] datas = [.. CreateDatas<OnGroundGoodsBehaviour>(BoxRewards), .. CreateDatas<OnGroundBuffGoodsBehaviour>(BuffBoxRewards)];
        var places = BoxType == DragonBoxType ? CalcDragonBoxDropPosition(datas.Length) : CalcDropPosition(datas.Length);
        return [.. datas.Zip(places, static (data, place) => data with { DropPosition = place })];
    }

    IEnumerable<BoxData> CreateDatas<TDisplay>(BoxReward[] rewards) where TDisplay : GoodsBehaviour
    {
        foreach (var reward in rewards)
        {
            var goods = GoodsCreator.SpawnGoods<TDisplay>(reward.ConfigId, Transform.Position + Vector3.UnitY, Vector3.Zero, count: 0);
            if (goods?.Get<Item>() is not { } item)
            {
                // A stack that could not be spawned still yields an entry, so the count matches
                // the rewards. OnTreasureComplete passes over entries whose item it can't find.
                yield return default;
                continue;
            }
            item.Count = reward.Count;
            item.ownerId = FlightOwner;
            yield return new BoxData(item.NetId, Vector3.Zero, reward.ConfigId);
        }
    }

    /// <summary>
    /// Each point of the ring is searched for from above and lifted off the surface: for a box at
    /// height 10 on level ground, the search starts at 13 and the goods end at 10.3.
    /// </summary>
    IEnumerable<Vector3> CalcDragonBoxDropPosition(int count) =>
        from point in CircleUtils.GetAverageAnglePoints(Transform.Position + Vector3.UnitY * RingSearchHeight, count, RingMetres, originOffset: 0)
        select SceneRaycastHelper.GetDownPoint(point, GroundSearchMetres, ELayer.Terrain, ELayer.Water, ELayer.Default) + Vector3.UnitY * RingLiftMetres;

    /// <summary>
    /// Scatters around a point one metre in front of the box. The query draws anew whenever it is
    /// enumerated; GenerateDatas does so once and stores the places, so clients and server use the
    /// same ones.
    /// </summary>
    IEnumerable<Vector3> CalcDropPosition(int count) =>
        Enumerable.Range(0, count).Select(_ => CommonTool.GetRandomPoint(Transform.Position + Transform.Forward, ScatterMetres));

    void OnTreasureComplete()
    {
        foreach (var data in BoxDatas)
        {
            if (BattleHelper.GetNetWorkIdentityComp<Item>(data.ItemNetId) is not { } item) continue;
            // Moved while FlightOwner still holds it, so that it becomes free only at its landing
            // place. The grid is updated after the move, to go by the new position.
            item.Transform.Position = data.DropPosition;
            item.ownerId = Item.Nobody;
            item.Get<NetworkServerGridChecker>()?.GoodsUpdateGird();
            item.Rpc_SetPickupEnable(data.DropPosition);
        }
        // Last, since the loop still reads the box's own data.
        NetworkServer.Destroy(SceneObject);
    }
}
