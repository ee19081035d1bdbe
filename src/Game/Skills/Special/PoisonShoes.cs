using System.Globalization;
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>The caster's hand object flies, lands and spreads its poison. Each side sees for itself when it has landed.</summary>
public sealed partial class PoisonShoes(Configs.SkillShootItem row) : ShootSkillBase(row)
{
    const string SurfacePath = "ServerOnly/SkillMaterial/HandObjMaterial";
    /// <summary>The <c>DiffuseType</c> of a poison that strikes in beats.</summary>
    const int BeatingType = 1;
    const float BeatMilliseconds = 1000;
    const float LyingMetres = 0.1f;

    SkillHandSyncComp? S_hand;
    LandingWatch S_watch;
    /// <summary>Milliseconds since the landing, and then since the spreading.</summary>
    float S_timer;
    bool S_isLand, S_isDiffuse;

    /// <summary>It takes the hand object at once, before the end of the caster's stages could put it away.</summary>
    public override void S_Init(SkillDancer dancer)
    {
        base.S_Init(dancer);
        S_hand = SkillHandSyncComp.Find(Entity.S_EntityData.m_HandObjNetID);
        if (S_hand != null) Throw(S_hand);
    }

    public override void S_Update(float milliseconds)
    {
        if (!S_hand.IsAlive()) Entity.SyncComp.ServerRecycle();
        else if (S_isLand) Spread(milliseconds);
        else Fly(S_hand, milliseconds);
    }

    public override void Exit()
    {
        if (S_hand.IsAlive()) S_hand.ServerRecycle();
    }

    /// <summary>From where the aim began, so that it flies as the caster was shown.</summary>
    void Throw(SkillHandSyncComp hand)
    {
        hand.ServerTakeOver();
        hand.Transform.SetPositionAndRotation(Entity.SyncComp.Transform.Position, Quaternion.Identity);
        if (AddCollider(hand.SceneObject) is { } collider)
        {
            collider.Material = BattleHelper.ResourcesLoad<PhysicsMaterial>(SurfacePath);
            foreach (var own in CharacterManager.GetCharacterServer(Entity.ownerID)?.SceneObject.GetAllInChildren<Collider>() ?? []) Physics.Ignore(collider, own);
        }
        var body = hand.Add<RigidBody>();
        body.Freeze = EFreeze.Rotation;
        body.IsSmooth = true;
        body.IsContinuous = true;
        body.Velocity = Entity.SyncComp.speed;
    }

    Collider? AddCollider(SceneObject shoes)
    {
        var numbers = Array.ConvertAll(skillCfg.FlyCollisionParam, static text => float.Parse(text, CultureInfo.InvariantCulture));
        switch ((SkillBoundsType)skillCfg.FlyCollisionType, numbers)
        {
            case (SkillBoundsType.Sphere, [var radius, ..]):
                var sphere = shoes.Add<SphereCollider>();
                sphere.Radius = radius;
                return sphere;
            case (SkillBoundsType.Box, [var x, var y, var z, ..]):
                var box = shoes.Add<BoxCollider>();
                box.Size = new(x, y, z);
                return box;
            default:
                return null;
        }
    }

    void Fly(SkillHandSyncComp hand, float milliseconds)
    {
        S_isLand = S_watch.HasLanded(hand.Transform.Position, milliseconds, out var ground);
        if (S_isLand) Land(hand, ground);
        Dancer.MoveSkillEntity(hand.Transform.Position);
    }

    void Land(SkillHandSyncComp hand, Vector3 ground)
    {
        var body = hand.Get<RigidBody>()!;
        body.IsSmooth = false;
        body.IsKinematic = true;
        hand.Get<Collider>()?.Enabled = false;
        hand.Transform.Position = ground + Vector3.UnitY * LyingMetres;
        Entity.InitSkillBounds(skillCfg.DiffuseCollisionType, skillCfg.DiffuseCollisionParam);
        // The volume's own delay comes on top of the one before it starts.
        if (skillCfg.DiffuseType == BeatingType) Entity.SkillBounds?.SetActiveTime(skillCfg.DiffuseDelayTime, BeatMilliseconds);
        if (skillCfg.ActiveTime < 1) Entity.SkillBounds?.Start();
    }

    void Spread(float milliseconds)
    {
        S_timer += milliseconds;
        if (!S_isDiffuse && S_timer >= skillCfg.DiffuseDelayTime)
        {
            S_isDiffuse = true;
            S_timer = 0;
            Entity.SkillBounds?.Start();
        }
        if (S_timer >= skillCfg.ActiveTime) Entity.SyncComp.ServerRecycle();
    }
}
