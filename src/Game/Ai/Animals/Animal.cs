using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Prey. The server keeps its health and drops its goods, one client moves it, and every client draws it.</summary>
public sealed partial class Animal : DamageableEntity
{
    const float DropRingMetres = 0.5f;
    const float DropSearchHeight = 0.25f;
    const float DropSearchMetres = 50;

    /// <summary>Server: seconds since its death.</summary>
    float diedTime;

    /// <summary>Its row in CreatureAttributesConfig.</summary>
    [Synced] public partial int ID { get; set; }

    [Synced] public partial Vector3 _spawnPosition { get; set; }

    /// <summary>The centre of the circle that it roams.</summary>
    public Vector3 SpawnPosition => _spawnPosition;

    /// <summary>Of the circle that it roams, in metres. With 0 it neither strolls nor flees.</summary>
    public float PatrolRadius => Row.PatrolRadius;

    /// <summary>How long it stands idle at a time, in seconds.</summary>
    public float PatrolTime => Row.PatrolTime.GetIndex(0);
    public float PatrolSpeed => Row.MoveSpeed.GetIndex(0);
    public float EscapeSpeed => Row.MoveSpeed.GetIndex(1);
    public int IdleWeight => Row.StateWeight.GetIndex(0);
    public int PatrolWeight => Row.StateWeight.GetIndex(1);

    /// <summary>So much damage during its flight makes it turn.</summary>
    public float EscapeSwitchDamage => Row.EscapeSwitch.GetIndex(1);

    public float GravityMultiplier => Row.GravityMultiplier;

    /// <summary>Seconds from its death until it is gone.</summary>
    public float DeathAniTime => Row.DeathAniTime;

    public int LeisureAudioID => Row.IdealSoundID;
    public string LeisureAudioPath => Row.IdealSound;
    public int ScaredAudioID => Row.UnderAttackSoundID;
    public string ScaredAudioPath => Row.UnderAttackSound;
    public int DiedAudioID => Row.DiedSoundID;
    public string DiedAudioPath => Row.DiedSound;

    public override bool CanAuthority => true;

    /// <summary>Null for an id without a row: such an animal does nothing.</summary>
    Configs.CreatureAttributesConfigItem Row { get; set; } = null!;

    public override void beforeInit()
    {
        if (!Configs.CreatureAttributesConfig.TryGetValue(ID, out var row))
        {
            if (Enabled) Log.logError($"配置表CreatureAttributesConfig中不存在ID为{ID}的动物");
            Enabled = false;
            return;
        }
        Row = row;
        MaxHealth = row.HP;
        WeaponDamageMultiplier = row.WeaponMultiplier;
        CanDamagedByEnergyBurst = row.EnergySwordEnable == 1;
    }

    public override void onServerDressUp()
    {
        base.onServerDressUp();
        // A host puts the colliders on the bones of the model instead.
        if (!Enabled || NetworkClient.IsActive || LoadColliders() is not { } colliders) return;
        colliders.CopyChildTo(SceneObject);
        CopyCollider(colliders, SceneObject);
    }

    public override void onServerInit()
    {
        base.onServerInit();
        _spawnPosition = Transform.Position;
    }

    protected override void OnFixedStep()
    {
        stateMachine?.OnFixedUpdate();
        // Nobody moves it until its client is heard again, or another gets it.
        if (IsServer && Owner is { IsSilent: true }) animator?.SetInt(nameof(AnimalStateMachine.MoveState), (int)AnimalStateMachine.MoveState.Idle);
        if (!IsServer || !died) return;
        diedTime += Time.Delta;
        if (diedTime > DeathAniTime) NetworkServer.Destroy(SceneObject);
    }

    protected override void OnDied_Server()
    {
        base.OnDied_Server();
        var count = Math.Min(Row.DeathItemID.Length, Row.DeathItemNum.Length);
        for (var i = 0; i < count; i++)
        {
            var place = Transform.Position + AnimalRules.Heading(i * 360f / count) * DropRingMetres + Vector3.UnitY * DropSearchHeight;
            if (PhysicsHelper.RaycastGoodsGround(place, out var ground, DropSearchMetres)) place = ground;
            GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Row.DeathItemID[i], place, Vector3.Zero, (uint)Row.DeathItemNum[i]);
        }
    }

    static void CopyCollider(SceneObject source, SceneObject target) =>
        Util.CopyCollider(source, target, keepLayer: false, copyTriggerValue: false, triggerValue: true);

    SceneObject? LoadColliders() => BattleHelper.LoadResourcesPrefab($"ServerOnly/Monsters/{Row.ModelUrl}/AvatarCollider");
}
