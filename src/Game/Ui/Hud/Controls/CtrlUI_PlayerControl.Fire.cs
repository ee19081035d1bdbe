using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Skills;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_PlayerControl
{
    const float ForcedFireSeconds = 0.5f;

    Button fireRightBtn = null!, fireLeftBtn = null!;
    bool isPressDown, isForcedToFire;
    /// <summary>The press is one of the energy sword, which charges when it lasts.</summary>
    bool startCharge;
    /// <summary>The press draws the bow. By its end he may hold another weapon, and the other way round.</summary>
    bool drawsBow;
    double fireDownTime;
    float fireTimer;

    float HeldSeconds => (float)(Time.Now - fireDownTime);

    static float ChargeStartTime => GameSettings.Instance.BattleSetting.ChargeStartTime;

    /// <summary>Ends the press without its attack: nothing is thrown, no arrow leaves the bow, and the sword does not rush.</summary>
    public void DropTrigger()
    {
        if (player is { AgentState: AgentActionFactory.AgentState.Hold, m_WeaponsManger: { } weapons }) weapons.StopThrowGrenade();
        LetGo();
    }

    void LetGo()
    {
        startCharge = drawsBow = isPressDown = false;
        FireAtPlayer(Events.ACTION_STOP_FIRE);
    }

    void BindFire()
    {
        fireRightBtn = Find<Button>("ActionGroup/FireBtn");
        fireLeftBtn = Find<Button>("DragArea/FireBtn");
        fireLeftBtn.SceneObject.Active = WantsLeftFire;
    }

    void ListenToFire()
    {
        foreach (var button in new[] { fireRightBtn, fireLeftBtn })
        {
            var touch = UIEventListener.Get(button.SceneObject);
            touch.onDown = _ => OnFireDown();
            touch.onUp = _ => OnFireUp();
        }
        UIEventListener.Get(fireRightBtn.SceneObject).onDrag = OnRotating;
        Listen(Events.HUD_CANCLE_FIRE, SetFire);
        Listen(Events.MSG_ACTION_EXIT_CHARGE, () => startCharge = false);
        Listen(Events.MSG_FIRELEFT_BTN_STATE, isOn => fireLeftBtn.SceneObject.Active = isOn);
        Listen(Events.CLIENT_BAFFLE_FIRE, OnBaffleFire);
    }

    void OnFireDown()
    {
        if (player is not { m_WeaponsManger: { } weapons } actor || !MayFire(actor)) return;
        if (actor.RefuseBySkill(SkillOperationLimitConditionType.FIRE_TYPE)) return;
        if (isPressDown) OnFireUp();
        else if (weapons.CurWeaponType == CurWeaponType.Grenade) weapons.EnterGrenade();
        else if (actor.AgentState != AgentActionFactory.AgentState.Idle) actor.ActionCenter?.ShutDownCurrent();
        else StartFire(actor, weapons.GetActiveWeapon());
    }

    bool MayFire(CharacterActor actor)
    {
        var isLookingAround = Panel<CtrlUI_FreeSee>().FreeSeeJoystick.isDown || actor.playerController is { IsFreeView: true };
        return !actor.OnBarrier && !actor.ChangeWeapon && !actor.Over && AgentActionFactory.CanFire(actor.AgentState) && !isLookingAround;
    }

    void StartFire(CharacterActor actor, WeaponController? weapon)
    {
        EventCenter.fire(Events.HUD_START_FIRE);
        if (weapon == null || !weapon.IsChargeWeapon()) FireAtPlayer(Events.ACTION_START_FIRE);
        else
        {
            fireDownTime = Time.Now;
            if (weapon.ConfigId == Const.EnergySwordId) startCharge = true;
            else
            {
                drawsBow = true;
                EventCenter.targetFire(actor, Events.ACTION_CHARGE, true);
            }
        }
        isPressDown = true;
    }

    void OnFireUp()
    {
        if (player is not { m_WeaponsManger: { } weapons } actor) return;
        if (weapons.CurWeaponType == CurWeaponType.Grenade && actor.AgentState == AgentActionFactory.AgentState.Hold)
        {
            weapons.ThrowGrenade();
            return;
        }
        var weapon = weapons.GetActiveWeapon();
        if (weapon?.ConfigId == Const.EnergySwordId && startCharge)
        {
            if (HeldSeconds < ChargeStartTime) EventCenter.fire(Events.MSG_ACTION_NORMAL_ATTACK, Const.EnergySwordId);
            else EventCenter.fire(Events.MSG_ACTION_BURST_ATTACK, HeldSeconds);
        }
        else if (drawsBow && weapon != null && weapon.IsBowSpecialType()) EventCenter.fire(Events.MSG_ACTION_BURST_ATTACK, HeldSeconds);
        else FireAtPlayer(Events.ACTION_STOP_FIRE);
        startCharge = drawsBow = isPressDown = false;
    }

    void CheckCharge()
    {
        if (startCharge && HeldSeconds > ChargeStartTime && player is { } actor) EventCenter.targetFire(actor, Events.ACTION_CHARGE, true);
    }

    void SetFire(bool active)
    {
        fireRightBtn.Interactable = fireLeftBtn.Interactable = active;
        fireRightBtn.Get<Image>()!.TakesHits = fireLeftBtn.Get<Image>()!.TakesHits = active;
        if (!active) LetGo();
    }

    void OnBaffleFire(bool isActive)
    {
        isForcedToFire = isActive;
        if (isActive) return;
        OnFireUp();
        fireTimer = 0;
    }

    /// <summary>A press while pressed is a release, so this stutters from frame to frame.</summary>
    void ForceFire()
    {
        fireTimer += Time.Delta;
        if (fireTimer <= ForcedFireSeconds) OnFireDown();
        else OnBaffleFire(isActive: false);
    }
}
