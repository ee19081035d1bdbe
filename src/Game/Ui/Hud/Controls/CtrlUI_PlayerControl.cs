using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>The control pad: turns touches into events for the local player, and keeps its buttons in step with his state.</summary>
public sealed partial class CtrlUI_PlayerControl : CtrlUI_Base
{
    const float GetOffCooldownSeconds = 2;

    readonly Subscriptions playerListeners = new();
    SceneObject actionGroup = null!, dragArea = null!, btnJump = null!, btnSkill = null!, hints = null!;
    Button btnGetOff = null!;
    ColdDownMask getOffMask = null!;
    SquatUIComp compSquat = null!;
    bool isShowCtrlBtnTemp = true, isAiming;

    static bool WantsLeftFire => GameSettings.Instance.SwitchSetting.OpenLeftFireBtn;

    public override void onCreate()
    {
        base.onCreate();
        actionGroup = Find("ActionGroup");
        dragArea = Find("DragArea");
        btnJump = Find("ActionGroup/JumpBtn");
        btnSkill = Find("ActionGroup/SkillBtn");
        hints = GuideLayer.SceneObject;
        btnGetOff = Find<Button>("ActionGroup/GetOffBtn");
        getOffMask = btnGetOff.SceneObject.GetInChildren<ColdDownMask>(hidden: true)!;
        getOffMask.target = btnGetOff;
        compSquat = Find("ActionGroup/SquatBtn").GetOrAdd<SquatUIComp>();
        BindStick();
        BindFire();
        BindAim();
        BindReload();
    }

    public override void setRecInfo()
    {
        PlaceSprintButton();
        PlaceStick();
        setRecInfo(eCustomSelectType.Magazine, btnReload.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.Squat, compSquat.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.Jump, btnJump.Rect!);
        setRecInfo(eCustomSelectType.AttackRight, fireRightBtn.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.AttackLeft, fireLeftBtn.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.Mirror, btnAim.Rect!);
        setRecInfo(eCustomSelectType.SkillMain, btnSkill.Rect!);
        setRecInfo(eCustomSelectType.LeftAndOust, btnGetOff.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.SwitchFire, Find("DragArea/SwitchFireMode").Rect!);
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Log.log("====================>UI监听================================");
        ListenToStick();
        ListenToFire();
        ListenToAim();
        ListenToReload();
        ListenToGuidance();
        UIEventListener.Get(btnJump).onClick = _ => OnJumpClick();
        btnGetOff.Clicked.Add(static () => EventCenter.fire(Events.CMD_GETOFF_MOUNT));
        Listen(Events.HUD_SWITCH_JUMP_CONTROL, isOn => btnJump.Active = isOn);
        Listen(Events.HUD_SWITCH_SQUAT_CONTROL, isOn => compSquat.SceneObject.Active = isOn);
        Listen(Events.MOUNT_STATE_CHANGE, SwitchMountState);
        Listen(Events.CLIENT_BAFFLE_ACT, OnBaffleAct);
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        playerListeners.Clear();
        m_MoveJoystick.onJoystickMove = null;
        m_MoveJoystick.onJoystickUp = null;
        btnGetOff.Clicked.Clear();
    }

    public override void onUpdate()
    {
        FollowPress();
        FollowClick();
        FollowMouseAim();
        if (isForcedToFire) ForceFire();
        // Any screen, as the map or a scoreboard, would cut them in two.
        hints.Active = !isAiming && Dialog.Newest == null;
    }

    public override void onLocalPlayerCreated()
    {
        if (player is not { } actor) return;
        compSquat.SetState(actor.PoseState);
        ShowForState(checkLocalPlayerState(EStateType.ParachutingState));
        playerListeners.Clear();
        playerListeners.Add(actor, Events.ON_ACCURATE_CHANGED, updateCrossHair);
        playerListeners.Add(actor, Events.ON_RELOADING, Reload);
    }

    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType)
    {
        // Whoever ran on would leave the mate whom he helps up, or crawl away from those who come to help.
        if (type == EStateType.FallDown || subType == ESubStateType.Rescue) StopRunning();
        ShowForState(isParachuting: type == EStateType.ParachutingState);
    }

    public override void onLocalPlayerClientStateChange(eActorState state)
    {
        compSquat.SetState(state);
        if (checkLocalPlayerState(EStateType.ParachutingState) || checkLocalPlayerState(EStateType.Died)) return;
        if (state.BindsHands())
        {
            PutOff();
            btnAim.Active = btnReload.SceneObject.Active = false;
        }
        ShowActions(!state.BindsHands());
    }

    /// <summary>A spectator has a crosshair again: that of the player he watches.</summary>
    public override void hideViewCompOnPlayerDied()
    {
        BreakOff();
        StopRunning();
        fireLeftBtn.SceneObject.Active = actionGroup.Active = dragArea.Active = false;
        crossHairComp.SceneObject.Active = isWatchBatle;
    }

    public override void ShowViewCompOnPlayerReborn()
    {
        ShowActions(true);
        crossHairComp.SceneObject.Active = dragArea.Active = true;
    }

    void FireAtPlayer(EventName name)
    {
        if (player is { } actor) EventCenter.targetFire(actor, name);
    }

    void ShowForState(bool isParachuting)
    {
        sprintBtnOff.SceneObject.Active = !isParachuting;
        updateUIForStateChange(!isParachuting && !checkLocalPlayerPoseState(eActorState.Swimming));
    }

    void updateUIForStateChange(bool show)
    {
        if (show == isShowCtrlBtnTemp) return;
        isShowCtrlBtnTemp = show;
        ShowActions(show);
    }

    void ShowActions(bool show)
    {
        actionGroup.Active = show;
        fireLeftBtn.SceneObject.Active = show && WantsLeftFire;
    }

    void OnJumpClick()
    {
        if (player is not { } actor) return;
        // Whoever only stands up goes on healing himself.
        if (actor is { AgentState: AgentActionFactory.AgentState.UseItem, PoseState: eActorState.Stand }) actor.ActionCenter?.ShutDownCurrent();
        EventCenter.fire(Events.JumpAction);
    }

    void OnBaffleAct(eBaffleAct act)
    {
        // The button follows the pose, which may be refused.
        if (act == eBaffleAct.Jump) OnJumpClick();
        else EventCenter.fire(act == eBaffleAct.Squat ? Events.SquatAction : Events.ProneAction);
    }

    void SwitchMountState(bool isOn)
    {
        btnGetOff.SceneObject.Active = isOn;
        if (isOn)
        {
            getOffMask.StartCD(GetOffCooldownSeconds);
            StopRunning();
        }
        btnJump.Active = compSquat.SceneObject.Active = m_MoveJoystick.SceneObject.Active = !isOn;
    }

    void ListenToGuidance()
    {
        Listen(Events.MSG_GUIDE_VIEW_VFX_SHOW, OnShowGuideVFX);
        Listen(Events.MSG_GUIDE_VIEW_SHOW, OnShowGuideView);
        ListenToGuide(GuideType.Fire, () => fireRightBtn.Transform);
        ListenToGuide(GuideType.EnergyCharge, () => fireRightBtn.Transform);
        ListenToGuide(GuideType.ActiveSkill, () => btnSkill.Transform);
        Listen(Events.UpdateAimState, isOn => isAiming = isOn);
    }

    void OnShowGuideView(SceneObject view)
    {
        view.Transform.ResetParent(GuideLayer);
        view.Transform.LocalPosition = Vector3.Zero;
    }

    void OnShowGuideVFX(GuideType type, SceneObject effect)
    {
        var place = effect.Transform;
        place.ResetParent(GuideLayer);
        switch (type)
        {
            case GuideType.Move:
                place.Position = m_MoveBackGound.Transform.Position;
                place.LocalPosition += new Vector3(30, 0, 0);
                break;
            case GuideType.Rotate:
                place.LocalPosition = new(600, 0, 0);
                break;
        }
    }
}
