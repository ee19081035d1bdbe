using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Settings;

namespace Tavrin.World;

/// <summary>A drum that burns when it is hit, and explodes when its health is gone. Its blast can set off the next.</summary>
public sealed partial class SceneOilDrum : NetWorkBehaviourBase, IDamageable
{
    const float FuseSeconds = 0.5f;

    /// <summary>From its foot to the centre of its blast.</summary>
    Vector3 upOffset;

    /// <summary>Who shot at it last, or at the drum that set it off.</summary>
    uint author;

    [Synced(nameof(OnHealthHandler))] public partial int curHp { get; set; }

    public int MaxHealth => Setting.OilDrumMaxHp;
    public int CurrentHealth => curHp;

    static BattleSetting Setting => GameSettings.Instance.BattleSetting;

    public Transform GetTransform() => Transform;

    public override void onServerInit()
    {
        upOffset = Get<BoxCollider>()!.Center;
        curHp = MaxHealth;
        EventCenter.fire<IDamageable>(Events.SERVER_ADD_DAMAGEABLE, this);
    }

    public override void onServerClear() => EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);

    public void TakeDamage(DamageData data)
    {
        if (curHp < 1) return;
        if (data.DamageType == BattleDamageType.OilDrumDamage)
        {
            author = data.AttackerNetId;
            Hurt(data.ResultDamageVal, attacker: null);
            return;
        }
        if (CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return;
        author = data.AttackerNetId;
        if (data.IsByBlast()) Hurt(data.ResultDamageVal, attacker);
        else if (data.IsByWeapon() && PropDamage.OfWeapon(data, attacker, Transform) is { } damage) Hurt(damage, attacker);
    }

    void Hurt(float damage, CharacterNetCore? attacker)
    {
        curHp -= PropDamage.Points(damage);
        var died = curHp < 1;
        attacker?.SyncNetComp.targetDamageCallClient(attacker, damage, crit: false, DamagePart.OilDrum, died);
        if (died) StartRoutine(DiedDelayHandler());
    }

    IEnumerator DiedDelayHandler()
    {
        yield return Wait.Seconds(FuseSeconds);
        Explode();
        // A host reads the call in its next frame, and needs the drum for that.
        if (IsClient) yield return null;
        NetworkServer.Destroy(SceneObject);
    }

    void Explode()
    {
        var centre = Transform.Position + upOffset;
        Rpc_BombFeedBack(centre);
        // A copy: a death may end the battle, which empties the list.
        foreach (var target in DamageableManager.GetAllOilDrumDamageables().ToArray())
        {
            if (!Blast.Reaches(centre, Setting.OilDrumRadius, target, out var metres)) continue;
            var damage = CommonTool.GetGrenadeDamage(Setting.OilDrumDamage, metres, Setting.OilDrumRadius);
            if (damage < 1) continue;
            target.TakeDamage(new DamageData
            {
                AttackerNetId = author,
                HitInfo = new RayHit { Point = Transform.Position },
                DamageType = BattleDamageType.OilDrumDamage,
                ResultDamageVal = damage,
            });
        }
        EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);
    }
}
