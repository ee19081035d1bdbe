/*
 * Carries a real player's body through the energy sword's rush, one step per frame. While
 * AgentState is Burst, Simulate calls doBurst in place of free movement; the call that finds
 * burstDis at 0 loads the distance and starts the effects. Each step is shortened if an enemy or a
 * damageable entity is in its way, then given to the capsule. A used-up distance, an obstacle or a
 * contact at the sides leads to BurstDamage, whose Idle state returns the next frame to free
 * movement.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    const float burstAddFOV = 12;
    const float burstStartTime = 0.15f;
    const float burstEndTime = 0.35f;
    const int RushBodyEffect = 7;
    const int RushAttackEffect = 6;
    const float RushGapMetres = 0.1f;

    /// <summary>What is left of the rush; 0 when none has begun.</summary>
    float burstDis;

    /// <summary>Ends the energy sword's rush: the server hurts what stands ahead.</summary>
    public void BurstDamage()
    {
        // Back to 0, or the next rush would skip BeginRush and go on with the old remainder.
        burstDis = 0;
        AgentState = AgentState.Idle;
        Core.SyncNetComp.Cmd_BurstDamage();
    }

    void doBurst()
    {
        if (!IsRealPlayer || m_Controller == null) return;
        if (burstDis == 0) BeginRush();
        // The last step takes only what is left: with 0.5 to go and 0.4 per frame, the steps are
        // 0.4 and 0.1, and the second ends the rush.
        var step = MathF.Min(burstDis, GameSettings.Instance.BattleSetting.RushSpeed * Time.Delta);
        burstDis -= step;
        m_Movemotion = AlongGround(Transform.Forward * step);
        moveX = 0;
        moveZ = 1;
        // Has to come before Move, because a hit shortens m_Movemotion. If a character blocks, the
        // entities are not checked.
        var isBlocked = CanBurstCharacters() || CanBurstEntities();
        var touched = m_Controller.Move(m_Movemotion);
        if (burstDis <= 0 || isBlocked || (touched & ECollisionSides.Sides) != 0) BurstDamage();
    }

    void BeginRush()
    {
        // If this gives 0, the rush ends in the same call, after its animation and effects have
        // started.
        burstDis = m_WeaponsManger?.BurstDis ?? 0;
        PlayAnimation(AnimHelper.Energy_Burst, AnimHelper.OverrideLayer);
        StartRoutine(PlayBurstVFX());
        Core.TellPlayer(Events.MSG_GUIDE_CHARGE_ATTACK);
    }

    bool CanBurstCharacters()
    {
        if (CharacterManager.GetVisibleCharactersClient() is not { } characters) return false;
        foreach (var other in characters.Values)
            if (other.IsAlive() && other.CharData.TeamId != Core.CharData.TeamId && StopRushBefore(other.Transform.Position)) return true;
        return false;
    }

    bool CanBurstEntities()
    {
        if (BattleHelper.GetNetManager<EntityManager>() is not { } manager) return false;
        foreach (var entity in manager.entities)
            if (entity is DamageableEntity { CanDamagedByEnergyBurst: true } && entity.IsAlive() && StopRushBefore(entity.Transform.Position)) return true;
        return false;
    }

    /// <summary>If somebody at this place is in the way of this frame's step, shortens the step and says so.</summary>
    bool StopRushBefore(Vector3 place)
    {
        var direction = Maths.Normalize(m_Movemotion);
        var way = place - Transform.Position;
        var ahead = Vector3.Dot(way, direction);
        var isBeside = MathF.Abs(Vector3.Dot(way, Transform.Right)) > 2 * ControllerRadius;
        if (isBeside || ahead <= 0 || ahead > m_Movemotion.Length()) return false;
        // Somebody 0.5 ahead cuts the step to 0.4. From 0.1 downwards the gap stays in, since
        // subtracting it would leave no step or a backward one.
        m_Movemotion = direction * (ahead > RushGapMetres ? ahead - RushGapMetres : ahead);
        return true;
    }

    /// <summary>The view widens with the rush, and comes back.</summary>
    IEnumerator PlayBurstVFX()
    {
        Core.SyncNetComp.Cmd_PlayBurstVFX(RushBodyEffect);
        if (playerController is not { m_FpCamera: { } camera, defaultFOV: var usual }) yield break;
        yield return ChangeFieldOfView(camera, usual, usual + burstAddFOV, burstStartTime);
        if (!camera.IsAlive()) yield break;
        Core.SyncNetComp.Cmd_PlayBurstVFX(RushAttackEffect);
        yield return ChangeFieldOfView(camera, usual + burstAddFOV, usual, burstEndTime);
    }

    static IEnumerator ChangeFieldOfView(Camera camera, float from, float to, float seconds)
    {
        for (var elapsed = 0f; elapsed < seconds && camera.IsAlive();)
        {
            // Time is added before the view is set, so the last pass reaches the full ratio
            // instead of stopping short.
            elapsed += Time.Delta;
            camera.FieldOfView = Maths.Lerp(from, to, elapsed / seconds);
            yield return null;
        }
    }
}
