using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Character;

/// <summary>The energy sword's rush: straight ahead, until its way is done or somebody stands in it.</summary>
public sealed class Rush
{
    const float burstAddFOV = 12;
    const float burstStartTime = 0.15f;
    const float burstEndTime = 0.35f;
    const int BodyEffect = 7;
    const int AttackEffect = 6;
    const float GapMetres = 0.1f;
    /// <summary>So far to either side the cut reaches that ends the rush.</summary>
    const float BladeMetres = 1.8f;

    readonly CharacterActor actor;
    readonly CharacterController capsule;
    float burstDis;

    public Rush(CharacterActor actor, CharacterController capsule)
    {
        this.actor = actor;
        this.capsule = capsule;
        burstDis = actor.m_WeaponsManger?.BurstDis ?? 0;
        actor.PlayAnimation(AnimHelper.Energy_Burst, AnimHelper.OverrideLayer);
        actor.StartRoutine(PlayBurstVFX());
        actor.Core.TellPlayer(Events.MSG_GUIDE_CHARGE_ATTACK);
    }

    /// <summary>Goes one frame's way along the ground. False once the rush is over.</summary>
    public bool Advance(Vector3 ahead)
    {
        var metres = MathF.Min(burstDis, GameSettings.Instance.BattleSetting.RushSpeed * Time.Delta);
        burstDis -= metres;
        var step = ahead * metres;
        var isBlocked = CanBurstCharacters(ref step) || CanBurstEntities(ref step);
        var touched = capsule.Move(step);
        return burstDis > 0 && !isBlocked && (touched & ECollisionSides.Sides) == 0;
    }

    bool CanBurstCharacters(ref Vector3 step)
    {
        if (CharacterManager.GetVisibleCharactersClient() is not { } characters) return false;
        foreach (var other in characters.Values)
            if (other.IsAlive() && other.Actor is { Over: false, Died: false } && other.CharData.TeamId != actor.Core.CharData.TeamId && StopBefore(other.Transform.Position, ref step)) return true;
        return false;
    }

    bool CanBurstEntities(ref Vector3 step)
    {
        if (BattleHelper.GetNetManager<EntityManager>() is not { } manager) return false;
        foreach (var entity in manager.entities)
            if (entity is DamageableEntity { CanDamagedByEnergyBurst: true } && entity.IsAlive() && StopBefore(entity.Transform.Position, ref step)) return true;
        return false;
    }

    /// <summary>
    /// If somebody at this place is in the way, shortens the step and says so. Who stands to one side is still halfway ahead
    /// then, for the cut goes forward.
    /// </summary>
    bool StopBefore(Vector3 place, ref Vector3 step)
    {
        var direction = Maths.Normalize(step);
        var way = place - actor.Transform.Position;
        var ahead = Vector3.Dot(way, direction);
        var beside = MathF.Abs(Vector3.Dot(way, actor.Transform.Right));
        if (beside > BladeMetres || ahead <= 0 || ahead > beside + step.Length()) return false;
        step = direction * MathF.Max(0, ahead - beside - GapMetres);
        return true;
    }

    /// <summary>The view widens with the rush, and comes back.</summary>
    IEnumerator PlayBurstVFX()
    {
        actor.Core.SyncNetComp.Cmd_PlayBurstVFX(BodyEffect);
        if (actor.playerController is not { m_FpCamera: { } camera, defaultFOV: var usual }) yield break;
        yield return ChangeFieldOfView(camera, usual, usual + burstAddFOV, burstStartTime);
        if (!camera.IsAlive()) yield break;
        actor.Core.SyncNetComp.Cmd_PlayBurstVFX(AttackEffect);
        yield return ChangeFieldOfView(camera, usual + burstAddFOV, usual, burstEndTime);
    }

    static IEnumerator ChangeFieldOfView(Camera camera, float from, float to, float seconds)
    {
        for (var elapsed = 0f; elapsed < seconds && camera.IsAlive();)
        {
            elapsed += Time.Delta;
            camera.FieldOfView = Maths.Lerp(from, to, elapsed / seconds);
            yield return null;
        }
    }
}
