/*
 * Lies armed until someone steps on it, shoots it to pieces or collects it. OnPlace spares the one
 * who laid it and arms it; the synced beAllSet then lets clients show it. A step leads through
 * Spring, and a shot through TakeDamage, to OnDamagedHandler, which disarms the peel, flings it
 * and returns it to the pool a second later. To collect it only disarms it. As the object is used
 * again, arming must set its state anew.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.World;

/// <summary>Whoever steps on it slips and drops his guns. It lies beside the peel's item, and is pooled with it.</summary>
public sealed partial class TrapBananaPeel : Trap, IDamageable
{
    /// <summary>A spared character is fair game again this many radii away.</summary>
    const float ProtectedRadii = 1.5f;
    const float FlingSeconds = 1;

    /// <summary>What shots meet while it is armed: they pass through goods.</summary>
    public SceneObject HitBox = null!;

    /// <summary>Server: those who are spared.</summary>
    readonly List<CharacterActor> stayTrapActors = [];
    ItemGrenade selfGrenade = null!;
    SphereCollider sphereCollider = null!;

    [Synced] public partial int CurrentHp { get; set; }

    public int MaxHealth => Setting.BananaPeelMaxHp;
    public int CurrentHealth => CurrentHp;

    static BattleSetting Setting => GameSettings.Instance.BattleSetting;

    public Transform GetTransform() => Transform;

    public override void onServerAddListener() => selfGrenade.OnItemCollected += OnCollectHandler;

    public override void onServerRemoveListener() => selfGrenade.OnItemCollected -= OnCollectHandler;

    /// <summary>
    /// True for those who are spared, who lie on the ground already, or who are caught by a peel:
    /// no one slips twice at once.
    /// </summary>
    public override bool UnableTriggerTrap(CharacterActor actor) =>
        stayTrapActors.Contains(actor) || actor.Core.StateComp.CheckCurState(EStateType.FallDown) || actor.TrapState == TrapState.BananaPeel;

    public override void OnReadyProtect(CharacterActor actor)
    {
        if (!stayTrapActors.Contains(actor)) stayTrapActors.Add(actor);
    }

    public override void OnPlace(CharacterActor actor)
    {
        // Comes before the arming, since he stands right on it and would be the first to slip.
        OnReadyProtect(actor);
        selfGrenade.OnTrapPlace();
        SetReady();
        // It comes from the pool, where nobody saw it.
        Identity.RebuildObservers();
    }

    public override void SetReady()
    {
        sphereCollider.Radius = Setting.BananaPeelRadius;
        sphereCollider.IsTrigger = true;
        HitBox.Active = true;
        CurrentHp = MaxHealth;
        selfGrenade.ownerId = Item.Nobody;
        // Arming comes last, when the radius, the hit box and the hit points are in place.
        base.SetReady();
    }

    public void TakeDamage(DamageData data)
    {
        // Once disarmed it takes no more damage, so further shots cannot start a second fling
        // during the first.
        if (data.DamageType != BattleDamageType.GunDamage || !beAllSet) return;
        if (CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return;
        if (PropDamage.OfWeapon(data, attacker, Transform) is not { } damage) return;
        CurrentHp -= PropDamage.Points(damage);
        OnDamagedHandler(Transform.Position - attacker.Transform.Position);
    }

    protected override void OnCreated()
    {
        selfGrenade = Get<ItemGrenade>()!;
        sphereCollider = Get<SphereCollider>()!;
    }

    protected override void OnTrapClientReady()
    {
        if (selfGrenade.ClientBehaviour is { } display)
        {
            // The model may load later or be there already. The callback serves the first case,
            // the call below the second.
            display.onDisplayLoaded = Wobble;
            if (display.showObj is { } model) Wobble(model);
        }
        selfGrenade.SetPickupEnable();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsServer || !beAllSet || other.SceneObject.GetInParents<CharacterActor>() is not { Over: false } actor) return;
        // One who crawls onto it is spared, and may then stand up on it. He is fair game again
        // only after HasLeft.
        if (actor.Server_PoseState == eActorState.Prone || actor.TrapState == TrapState.BananaPeel) OnReadyProtect(actor);
        else if (!UnableTriggerTrap(actor)) Spring(actor);
    }

    protected override void OnFixedStep()
    {
        // Backwards, because RemoveAt moves the later ones down and a forward loop would skip one.
        for (var i = stayTrapActors.Count - 1; i >= 0; i--)
            if (HasLeft(stayTrapActors[i])) stayTrapActors.RemoveAt(i);
    }

    /// <summary>An armed peel springs up to three times its size, so that it can be seen.</summary>
    void Wobble(SceneObject model)
    {
        if (beAllSet) model.Shake(ShakeType.BananaPeel);
    }

    /// <summary>
    /// With a radius of 2 he has to be more than 3 away. Those who no longer exist count as gone,
    /// so the list does not hold on to them.
    /// </summary>
    bool HasLeft(CharacterActor actor) =>
        !actor.IsAlive() || Vector3.Distance(actor.Transform.Position, Transform.Position) > Setting.BananaPeelRadius * ProtectedRadii;

    void OnCollectHandler(Item item) => Disarm();

    void Disarm()
    {
        beAllSet = false;
        HitBox.Active = false;
        stayTrapActors.Clear();
    }

    void Spring(CharacterActor actor)
    {
        // OnDamagedHandler does nothing while a hit point is left, so a step has to take them all.
        CurrentHp = 0;
        var victim = actor.Core.SyncNetComp;
        victim.ShutDownCurState();
        victim.SetTrapState(TrapState.BananaPeel);
        var inventory = actor.Get<ItemSyncComp>()!;
        inventory.UnEqpWeaponRandom(CharEqpItemType.WeaponMain1);
        inventory.UnEqpWeaponRandom(CharEqpItemType.WeaponMain2);
        victim.Rpc_OnOnBananaTrapEnter();
        OnDamagedHandler(actor.Transform.Forward);
    }

    void OnDamagedHandler(Vector3 dir)
    {
        // A peel that was shot but has points left stays armed.
        if (CurrentHp >= 1) return;
        Disarm();
        selfGrenade.OnBananaTrapEnter(dir);
        After(FlingSeconds, Dispose);
    }

    void Dispose()
    {
        // A host's fling has shrunk the very object that is used again.
        Transform.LocalScale = Vector3.One;
        selfGrenade.ClientBehaviour?.showObj?.Transform.LocalScale = Vector3.One;
        // Both scales are restored before this, so that the next user does not get a shrunken
        // peel.
        ItemPool.Instance.Release(selfGrenade);
        Identity.RebuildObservers();
    }
}
