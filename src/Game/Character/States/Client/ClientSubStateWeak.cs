/*
 * Puts a character on the ground, with smoke, a balloon and hidden weapons. The local player also
 * gets a small capsule, while for somebody else the viewer may get a guide to the rescue. The
 * balloon lasts through a rescue: leaving for Rescued keeps it, and coming back with it still
 * there skips the setup. GetUp ends the downed look, called from the exit here or from
 * ClientSubStateRescued when the rescue leads anywhere but back to Weak.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Home;
using Tavrin.Render;

namespace Tavrin.Character;

/// <summary>Shows somebody who is down: on all fours, without weapons, a balloon tied to his back.</summary>
public sealed class ClientSubStateWeak : ClientSubStateBase
{
    const float CapsuleRadius = 0.8f;
    const float CapsuleAheadMetres = 0.42f;
    const float LiftMetres = 0.1f;

    /// <summary>
    /// Not null while he counts as down, so it also marks that the setup has been done.
    /// </summary>
    PooledEffect? balloon;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        // Somebody who is first seen during a rescue has no balloon yet.
        if (oldState == ESubStateType.Rescued && balloon != null) return;
        Actor.AgentState = AgentActionFactory.AgentState.Idle;
        BattleResManager.PlayEffectSmokeVFX(Actor.Transform.Position);
        balloon = new PooledEffect(BATTLE_RES_PATH.BALLOON_MODEL_URL);
        balloon.LoadAt(Actor.CharBone.GetBone(CharacterBonePartType.ButtDummy) ?? Actor.Transform);

        if (isLocalPlayer) FallDown();
        else GuideToRescue();
        if (isLocalPlayer || charCore.CharData.isOffline) ShowDownedPose();
        Weapons?.SetWeaponsVisible(false);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (newState != ESubStateType.Rescued) GetUp();
    }

    /// <summary>The time on the ground is over, by a rescue or by death.</summary>
    public void GetUp()
    {
        StandUp();
        balloon?.Remove();
        balloon = null;
    }

    void FallDown()
    {
        Actor.LetGo();
        Weapons?.ExitCurWeaponState();
        Actor.ChangePoseState(eActorState.Weak);
        if (Actor.Controller is not { } capsule) return;
        // A ball that rests on the ground.
        capsule.Radius = capsule.Height = CapsuleRadius;
        // The centre is as high as the radius, so the lowest point lies at 0.8 - 0.8 = 0. Both use
        // the same constant and have to change together.
        capsule.Center = new Vector3(0, CapsuleRadius, CapsuleAheadMetres);
        capsule.Move(Vector3.UnitY * LiftMetres);
    }

    void GuideToRescue()
    {
        // Without a local character and his first-person camera there is no view to test, and no
        // guide starts. The test runs once, on entry, so a teammate who turns his way later gets
        // no guide from here.
        if (CharacterManager.GetLocalCharacter() is not { Actor.playerController.m_FpCamera: { } camera } local) return;
        if (local.CharData.TeamId == charCore.CharData.TeamId && CommonTool.InSight(camera.Transform, Actor.Transform, Vector3.UnitY * Actor.ProneHeight))
            EventCenter.fire(Events.MSG_GUIDE_START_INDEX_WITHID, GuideType.Rescue, charCore.NetId);
    }

    void ShowDownedPose()
    {
        Actor.PlayAnimation(AnimHelper.Empty, AnimHelper.UpperLayer);
        Actor.PlayAnimation(AnimHelper.Empty, AnimHelper.OverrideLayer);
        Body?.SetInt(AnimHelper.poseStateAnimHashId, (int)eActorState.Weak);
    }
}
