using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Settings;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Shows the energy sword being charged, or the bow being drawn. It ends with success when the charge is released.</summary>
public sealed class ClientSubStateCharge : ClientSubStateBase
{
    public const string Charge = "Charge";
    public const string Release = "Burst";

    const string SwordGlow = "Bone001/fx_sword_5";
    const int SwordSound = 86;
    const int BowSound = 91;
    /// <summary>The values of "ChargeType".</summary>
    const float SwordCharge = 0;
    const float BowCharge = 2;

    /// <summary>What was in hand at the start; by the end it may be another weapon.</summary>
    WeaponController? weapon;
    int m_SaveAudioGuid;
    bool isGivenUp;

    bool IsSword => weapon?.ConfigId == Const.EnergySwordId;

    bool IsBow => weapon?.IsBowSpecialType() == true;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.BeginAction(AgentActionFactory.AgentState.Charge);
        weapon = Weapons?.GetActiveWeapon();
        isGivenUp = false;
        if (IsSword || IsBow)
        {
            // A bow that was found with more than one needs no reload between two.
            if (IsBow) Weapons?.SetArrowTransform(true);
            m_SaveAudioGuid = Actor.PlaySound(IsSword ? SwordSound : BowSound, at: Actor.CharBone.GetBone(CharacterBonePartType.Spine1));
            ShowOnWeapon(isCharging: true);
            if (isLocalPlayer) Body?.SetFloat(AnimHelper.chargeTypeHashId, IsSword ? SwordCharge : BowCharge);
        }
        if (!isLocalPlayer) return;
        if (IsBow) Body?.SetFloat(AnimHelper.chargeSpeedHashId, 1 / GameSettings.Instance.BattleSetting.Bow_ChargeMaxTime);
        Actor.PlayAnimation(Charge, AnimHelper.UpperLayer);
    }

    /// <summary>Whoever drops the bow that he draws, or slips as he begins, would go on drawing, and never fire again.</summary>
    public override void onStateUpdate()
    {
        base.onStateUpdate();
        if (!isLocalPlayer || isGivenUp) return;
        isGivenUp = weapon == null || Weapons?.GetActiveWeapon() != weapon || Actor.AgentState == AgentActionFactory.AgentState.Repelled;
        if (isGivenUp) charCore.SyncNetComp.Cmd_ChargeState(false);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (isLocalPlayer)
        {
            Body?.SetFloat(AnimHelper.chargeSpeedHashId, 1);
            Body?.LeaveStates(AnimHelper.UpperLayer, Charge);
            charCore.TellPlayer(Events.MSG_ACTION_EXIT_CHARGE);
        }
        if (IsBow && SubStateIsSuccess)
        {
            Body?.CrossFade(Release, FadeSeconds, AnimHelper.UpperLayer);
            weapon?.m_Animator?.CrossFade(Release, FadeSeconds);
            Weapons?.SetArrowTransform(false);
        }
        ShowOnWeapon(isCharging: false);
        if (m_SaveAudioGuid != 0) AudioMgr.instance?.StopAudio(m_SaveAudioGuid);
        m_SaveAudioGuid = 0;
    }

    void ShowOnWeapon(bool isCharging)
    {
        if (IsSword) weapon?.transform?.Find(SwordGlow).SafeSetActive(isCharging);
        if (!IsBow) return;
        weapon?.m_Animator?.SetBool(AnimHelper.startChargeHashId, isCharging);
        Weapons?.ShowChargeVFX(isCharging);
    }
}
