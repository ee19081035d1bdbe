using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

// The fuse, the flight and the blast.
public sealed partial class ItemGrenade
{
    const int BlastMetres = 11;
    /// <summary>
    /// Its own is perfect and the ground has none; this is what the two give, where the physics alone would take the greater.
    /// The first bounce is not slowed in any other way, and a higher one would carry the blast out of reach of the marker.
    /// </summary>
    const float Bounciness = 0.25f;
    /// <summary>Radians a second. Held to this it skids to a stop; a ball that spins freely rolls on for ever.</summary>
    const float FastestSpin = 7;

    readonly PhysicsMaterial physicMaterial = new();
    /// <summary>The thrower's colliders, which it passes through.</summary>
    readonly List<Collider> ignoredColliders = [];
    Vector3 direction;
    float speed = 10;
    Routine? fuse;
    /// <summary>It has left the hand.</summary>
    bool fire;
    int collideCount;
    bool colliderOver;
    int maxDamage;
    /// <summary>The net id of the stack in the bag that it came from.</summary>
    uint realNetId;
    SphereCollider sphereCollider = null!;
    RigidBody? rigidBody;
    CharacterNetCore? m_Owner;

    bool IsPeel => Grenade?.GrenadeType == GrenadeType.BananaPeel;

    public override void onServerStart()
    {
        base.onServerStart();
        OnSwitch();
    }

    public override void OnSwitch()
    {
        sphereCollider = SceneObject.GetOrAdd<SphereCollider>();
        sphereCollider.Material = physicMaterial;
        if (Grenade?.GrenadeItem is not { } row) return;
        speed = row.ThrowingSpeed;
        maxDamage = row.Damage;
        sphereCollider.Center = row.GrenadeCenter.GetVector3();
        sphereCollider.Radius = row.GrenadeRadius;
    }

    /// <summary>Its owner has pulled the pin: the fuse burns, in the hand too.</summary>
    public void GotoThrow(uint realId)
    {
        realNetId = realId;
        m_Owner = CharacterManager.GetCharacterServer((uint)ownerId);
        StopThrow();
        if (!IsPeel) fuse = After(Grenade?.BombDelayTime ?? 0, Bomb);
    }

    public void StopThrow() => fuse?.Stop();

    /// <summary>Makes it ready to fly from where it is.</summary>
    public void SetData(Vector3 throwDirection)
    {
        Identity.RebuildObservers();
        sphereCollider.IsTrigger = false;
        physicMaterial.Bounciness = IsPeel ? 0 : Bounciness;
        collideCount = 0;
        direction = throwDirection;
        IngoreCollision(true);
    }

    public void Fire()
    {
        rigidBody = SceneObject.GetOrAdd<RigidBody>();
        rigidBody.Freeze = EFreeze.None;
        rigidBody.AngularDrag = 0;
        rigidBody.IsContinuous = true;
        rigidBody.IsSmooth = true;
        rigidBody.UseGravity = true;
        rigidBody.Velocity = speed * Maths.Normalize(direction);
        fire = true;
        colliderOver = false;
    }

    void StopRigidBody()
    {
        if (rigidBody == null) return;
        rigidBody.Velocity = rigidBody.AngularVelocity = Vector3.Zero;
        rigidBody.UseGravity = false;
        rigidBody.Freeze = EFreeze.All;
    }

    /// <summary>Lets it pass through its owner, or no longer through anybody.</summary>
    void IngoreCollision(bool ignore)
    {
        foreach (var collider in ignoredColliders) Physics.Ignore(sphereCollider, collider, ignore: false);
        ignoredColliders.Clear();
        if (!ignore || ownerId < 1 || CharacterManager.GetCharacterServer((uint)ownerId)?.Actor is not { } thrower) return;
        ignoredColliders.AddRange(thrower.ServerColliders ?? []);
        if (thrower.m_Controller.IsAlive()) ignoredColliders.Add(thrower.m_Controller);
        foreach (var collider in ignoredColliders) Physics.Ignore(sphereCollider, collider);
    }

    /// <summary>Goes off where it is, and back to the pool. That of a player who has left is a dud.</summary>
    public void Bomb()
    {
        StopThrow();
        StopRigidBody();
        if (m_Owner.IsAlive())
        {
            if (!fire) GoOffInHand(m_Owner);
            Damage();
            var effect = Grenade?.GrenadeItem?.Effects;
            var isSmoke = effect == BATTLE_EFFECT.SMOKE_BOMB_VFX;
            if (isSmoke) SmokeCloud.Rise(Transform.Position);
            Rpc_OnBomb(isSmoke ? null : effect, Transform.Position, ConfigId);
        }
        sphereCollider.IsTrigger = true;
        collideCount = 0;
        fire = false;
        IngoreCollision(false);
        ItemPool.Instance.Release(this);
        Identity.RebuildObservers();
    }

    public void Damage()
    {
        var centre = Transform.Position + sphereCollider.Center;
        EventCenter.fire(Events.GRENADE_FIRE_BOMB_DAMAGE, centre, BlastMetres, ownerId, ItemId);
        foreach (var target in DamageableManager.GetAllGrenadeDamageables())
        {
            if (!Blast.Reaches(centre, BlastMetres, target, out var metres)) continue;
            var damage = CommonTool.GetGrenadeDamage(maxDamage, metres, BlastMetres);
            if (damage < 1) continue;
            target.TakeDamage(new DamageData
            {
                WeaponId = ItemId,
                AttackerNetId = (uint)ownerId,
                DamageType = BattleDamageType.GrenadeDamege,
                ResultDamageVal = damage,
            });
        }
    }

    protected override void OnContact(Contact contact)
    {
        if (!fire || colliderOver || Grenade?.GrenadeItem is not { } row) return;
        if (collideCount >= row.HitMaxCount)
        {
            EndBouncing();
            return;
        }
        if (collideCount > 0) rigidBody!.Velocity *= row.BounceAttenuation;
        collideCount++;
        Rpc_OnBounce(ItemId, Transform.Position);
    }

    protected override void OnFixedStep()
    {
        if (!fire) return;
        rigidBody!.AngularVelocity = Maths.ClampLength(rigidBody.AngularVelocity, FastestSpin);
        if (IsPeel) FlyPeel(rigidBody);
    }

    void EndBouncing()
    {
        physicMaterial.Bounciness = 0;
        colliderOver = true;
        if (IsPeel) BecomeTrap();
    }

    void GoOffInHand(CharacterNetCore thrower)
    {
        thrower.SyncNetComp.UseGrenade(realNetId);
        Transform.Position = (thrower.Actor.CharBone.GetBone(CharacterBonePartType.RightHand) ?? thrower.Transform).Position;
        Identity.RebuildObservers();
        thrower.SyncNetComp.Target_OnBombSelf(thrower.SimulatedBy);
    }
}
