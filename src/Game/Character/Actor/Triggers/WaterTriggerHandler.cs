using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Finds water above the feet, and lets the character wade or swim by its depth.</summary>
public sealed class WaterTriggerHandler : ITriggerHandler
{
    const float SearchMetres = 100;
    const float AboveFeetMetres = 0.05f;
    /// <summary>Whoever falls into deep water faster than this splashes.</summary>
    const float SplashSpeed = 0.5f;
    const int SplashSound = 18;
    const int SplashMilliseconds = 1000;

    public bool IsTriggering { get; set; }

    /// <summary>From the surface down to the ground.</summary>
    public float WaterDepth { get; private set; }

    /// <summary>The height of the surface.</summary>
    public float WaterPosY { get; private set; }

    public bool Check(CharacterActor actor)
    {
        var feet = actor.Transform.Position;
        if (!Physics.Raycast(feet + Vector3.UnitY * AboveFeetMetres, Vector3.UnitY, out var water, SearchMetres, LayerHelper.GetLayerMask(ELayer.Water)))
        {
            WaterPosY = WaterDepth = float.MinValue;
            return false;
        }
        WaterPosY = water.Collider.Bounds.Max.Y;
        var surface = feet with { Y = WaterPosY };
        var hasGround = Physics.Raycast(surface, -Vector3.UnitY, out var ground, SearchMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false);
        WaterDepth = hasGround ? ground.Distance : float.MaxValue;
        return true;
    }

    public void HandleEnter(CharacterActor actor)
    {
        actor.WalkOnWater = true;
        var isPlunging = actor.VelocityY < -SplashSpeed;
        SwimmingStateCheck(actor);
        if (!isPlunging || actor.PoseState != eActorState.Swimming) return;
        var place = actor.Transform.Position with { Y = WaterPosY };
        AudioMgr.instance?.PlayAudioByVesk(SplashSound, place);
        actor.Core.EffectComp.PlayAndSyncClientEffect(BATTLE_EFFECT.WATER_DROP, place, Quaternion.Identity, SplashMilliseconds);
    }

    public void HandleStay(CharacterActor actor) => SwimmingStateCheck(actor);

    public void HandleExit(CharacterActor actor)
    {
        actor.WalkOnShoalWater = actor.WalkOnWater = false;
        ChangeToStandState(actor);
    }

    public void SwimmingStateCheck(CharacterActor actor)
    {
        var settings = GameSettings.Instance.BattleSetting;
        var isDeep = WaterDepth >= settings.SwimmingWaterDepth;
        if (actor.Core.StateComp.CheckCurState(EStateType.FallDown))
        {
            // In training he is on his feet again in a moment.
            if (isDeep && !MatchRules.IsTraining) actor.Core.SyncNetComp.Cmd_Die();
            return;
        }
        // Or he would be reborn as a swimmer, without the buttons of his gun.
        if (actor.Died) return;
        actor.WalkOnShoalWater = !isDeep && WaterDepth >= settings.ShoalWaterDepth;
        if (isDeep) ChangeToSwimmingState(actor, WaterPosY - settings.SwimmingWaterDepth);
        else ChangeToStandState(actor);
    }

    /// <summary>Lifts the character as far as the water asks.</summary>
    public static void ChangeToStandState(CharacterActor actor)
    {
        if (actor.PoseState == eActorState.Stand) return;
        actor.swimmingPosY = float.MinValue;
        var wasSwimming = actor.PoseState == eActorState.Swimming;
        if (wasSwimming || actor.LowestPose == eActorState.Stand) actor.ChangePoseState(eActorState.Stand);
        if (wasSwimming) actor.m_WeaponsManger?.GetOnCurWeapon_Req();
    }

    /// <param name="actor">The swimmer.</param>
    /// <param name="maxY">The height at which his feet float.</param>
    public static void ChangeToSwimmingState(CharacterActor actor, float maxY)
    {
        if (actor.PoseState != eActorState.Swimming)
        {
            actor.LetGo();
            actor.swimmingPosY = maxY;
            actor.ChangePoseState(eActorState.Swimming);
        }
        if (!actor.ChangeWeapon && actor.m_WeaponsManger is { CurWeaponType: not CurWeaponType.Riot } weapons) weapons.GetOffCurWeapon_Req();
    }
}
