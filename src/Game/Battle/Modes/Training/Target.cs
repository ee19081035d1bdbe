using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>
/// A target of the range. Without health it tips its parent over, and rises again. Training is always hosted, so the
/// health that the client's side restores is the server's too.
/// </summary>
public sealed partial class Target : NetWorkBehaviourBase, IAimed, IDamageable
{
    const int FullHealth = 200;
    const int RingSound = 340;
    const float FallenSeconds = 2;
    const float FallenDegrees = 90;

    public Transform? headTr;

    public IReadOnlyList<Collider> partColliders { get; private set; } = [];

    public uint playerNetID => 0;

    public Transform AutoAimAnchor => Transform;

    public float height => 1.5f;

    public bool Over => CurrentHealth < 1;

    public int MaxHealth => FullHealth;

    public int CurrentHealth { get; private set; } = FullHealth;

    /// <summary>The server adds it to the targets that move.</summary>
    TargetMovement? targetMovement => SceneObject.GetInParents<TargetMovement>();

    public Transform GetTransform() => Transform;

    public void TakeDamage(DamageData data)
    {
        if (Over || CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return;
        switch (data.DamageType)
        {
            case BattleDamageType.MeleeDamage or BattleDamageType.GunDamage:
                if (PropDamage.OfWeapon(data, attacker, Transform) is not { } damage) break;
                RpcRing();
                Hurt(attacker, damage, DamagePart.BombDragon);
                break;
            case BattleDamageType.GrenadeDamege or BattleDamageType.TrueDamage or BattleDamageType.GrenadeWeaponDamege:
                Hurt(attacker, data.ResultDamageVal, DamagePart.Box);
                break;
        }
    }

    public override void onClientDreeUp() => partColliders = SceneObject.GetAllInChildren<Collider>(hidden: true);

    public override void onClientStart() => EnemyManager.AddEnemy(this);

    protected override void OnStart()
    {
        if (NetworkServer.IsActive) EventCenter.fire(Events.SERVER_ADD_DAMAGEABLE, this);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EnemyManager.RemoveEnemy(this);
        EventCenter.fire(Events.SERVER_REMOVE_DAMAGEABLE, this);
    }

    void Hurt(CharacterNetCore attacker, float damage, DamagePart reportedPart)
    {
        CurrentHealth -= (int)MathF.Ceiling(damage);
        attacker.SyncNetComp.targetDamageCallClient(attacker, damage, crit: false, reportedPart, canIsDieBoo: Over);
        OnDamagedHandler(Over);
    }

    void OnDamagedHandler(bool isDie)
    {
        if (isDie) RpcDeath();
    }

    /// <summary>The ticks of a hit are only for people, so the plate itself tells of it.</summary>
    [ClientCall]
    void OnRpcRing() => ImpactSounds.Play(RingSound, Transform.Position + Vector3.UnitY);

    [ClientCall]
    void OnRpcDeath()
    {
        var toPlayer = NetworkClient.LocalPlayer is { } player ? player.Transform.Position - Transform.Position : Transform.Forward;
        var isPlayerInFront = Maths.Angle(Transform.Forward, toPlayer) < 90;
        Tip(isPlayerInFront ? -FallenDegrees : FallenDegrees);
        targetMovement?.Pause();
        After(FallenSeconds, Resurrection);
    }

    void Resurrection()
    {
        targetMovement?.Play();
        Tip(0);
        CurrentHealth = FullHealth;
    }

    void Tip(float pitch)
    {
        if (Transform.Parent is not { } pivot) return;
        var before = pivot.Rotation;
        pivot.LocalEuler = new Vector3(pitch, 0, 0);
        pivot.Get<TargetSetting>()?.SwingModelFrom(before);
    }
}
