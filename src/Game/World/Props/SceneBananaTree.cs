using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>A tree that shakes when it is hit, and drops its bunches once when its health is gone. It stays standing.</summary>
public sealed partial class SceneBananaTree : NetWorkBehaviourBase, IDamageable
{
    const int Bunches = 3;
    const float LandingRingMetres = 1.5f;
    const float SearchHeight = 2;
    const float GroundSearchMetres = 100;
    const string CrownPath = "Bone001/Bone002/Bone003/Bone004/";

    /// <summary>Where the three bunches hang.</summary>
    public Transform[] fallBananaSpawnPoints = [];

    /// <summary>Where on the ring the first bunch lands, in degrees.</summary>
    public float fallBananaOrigonAngleOffset;

    Animator? anim;
    List<SceneObject?> fallBananaObjs = [];

    [Synced(nameof(OnHealthHandler))] public partial int curHp { get; set; }
    [Synced(nameof(OnDied))] public partial bool _isDied { get; set; }

    public int MaxHealth => GameSettings.Instance.BattleSetting.BananaTreeHp;
    public int CurrentHealth => curHp;

    static int count => GameSettings.Instance.BattleSetting.BananaSpawnCount;

    public Transform GetTransform() => Transform;

    public override void onServerInit()
    {
        curHp = MaxHealth;
        EventCenter.fire<IDamageable>(Events.SERVER_ADD_DAMAGEABLE, this);
    }

    public override void onServerClear() => EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);

    public override void onClientStart()
    {
        if (Add<ClientModelDisplay>().Display(BATTLE_RES_PATH.BANANATREE_MODEL_URL) is { } model)
        {
            anim = model.GetInChildren<Animator>();
            fallBananaObjs = [.. Enumerable.Range(1, Bunches).Select(number => model.Find($"{CrownPath}bl_0{number}"))];
        }
        OnDied(old: false, _isDied);
        EventCenter.fire(Events.CLIENT_ADD_ENTITY, EntityType.BananaTree, Identity, true);
    }

    public override void onClientClear() => EventCenter.fire(Events.CLIENT_ADD_ENTITY, EntityType.BananaTree, Identity, false);

    public void TakeDamage(DamageData data)
    {
        if (DamageOf(data) is not { } damage) return;
        curHp -= PropDamage.Points(damage);
        if (curHp >= 1 || _isDied) return;
        _isDied = true;
        FallBananaHandler();
    }

    float? DamageOf(DamageData data)
    {
        if (data.IsByBlast() || data.DamageType == BattleDamageType.OilDrumDamage) return data.ResultDamageVal;
        if (!data.IsByWeapon() || CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return null;
        return PropDamage.OfWeaponOnTree(data, attacker, Transform);
    }

    void FallBananaHandler()
    {
        if (BattleHelper.LoadResourcesPrefab(RESOURCES_RES_NAME.COMMON_SCENE_FALLBANANA) is not { } template) return;
        var above = Transform.Position + Vector3.UnitY * SearchHeight;
        foreach (var point in CircleUtils.GetAverageAnglePoints(above, Bunches, LandingRingMetres, fallBananaOrigonAngleOffset))
        {
            var hasGround = Physics.Raycast(point, -Vector3.UnitY, out var ground, GroundSearchMetres, LayerHelper.GetLandLayerMask());
            // The ring does not turn with the tree, so the bunch that hangs nearest is the one that falls there.
            var start = fallBananaSpawnPoints.MinBy(bunch => Vector3.DistanceSquared(bunch.Position, point))!;
            var fruit = template.Instantiate(start.Position, start.Rotation).Get<FallBanana>()!;
            fruit.Prepare(hasGround ? ground.Point : Vector3.Zero, count / Bunches);
            NetworkServer.Spawn(fruit.SceneObject);
        }
    }

    void OnHealthHandler(int old, int now)
    {
        // The first value arrives before the model, and is no hit.
        if (anim == null) return;
        Log.log("香蕉树受到伤害:", old - now);
        anim.Play("Hit");
        AudioMgr.instance?.PlayAudioByVesk(AudioConst.TreeHitShake, Transform.Position);
    }

    // Both ways, since the pool may hand out the model of a tree that was harvested.
    void OnDied(bool old, bool isDied)
    {
        foreach (var bunch in fallBananaObjs) bunch.SafeSetActive(!isDied);
    }
}
