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
    /// <summary>For how long a click counts, unless what delays it is a weapon that he has asked for, a blow or the bolt.</summary>
    const float ClickPatience = 0.5f;
    /// <summary>Whoever clicks twice so quickly means one shot of a gun that takes long between two.</summary>
    const float DoubleClickSeconds = 0.3f;
    /// <summary>Of two quick fingers the second comes down before the first is up.</summary>
    const float ClickSeconds = 0.25f;

    Button fireRightBtn = null!, fireLeftBtn = null!;
    EPress press;
    /// <summary>The weapon that he means with his press: the one in hand, or the one that he is about to have there.</summary>
    WeaponController? pressedWith;
    bool isFireOn = true, isForcedToFire, hasPressedLying;
    /// <summary>His finger is still down from the last gun.</summary>
    bool isLeftOver;
    double pressTime, fireDownTime, clickCountsUntil;
    float fireTimer;

    /// <summary>A click was over before he could fire or strike. It counts as soon as he can.</summary>
    public bool HasClick { get; private set; }

    /// <summary>He has pressed fire, and could begin nothing yet.</summary>
    public bool HasNewPress => press == EPress.New;

    /// <summary>What he has pressed fire for has its turn now, before what he asks for next.</summary>
    public bool IsPressDue => press == EPress.New ? player is { } actor && (CanFollow(actor) || IsSoonReady(actor)) : press != EPress.ForWanted && ((HasClick && !HasShotToCome) || AwaitsShot || HeldSeconds < (ActsOnRelease || player is { playerController.m_Weapon.HoldsSights: true } ? ClickSeconds : Time.FixedDelta));

    /// <summary>He has pressed fire after the key for what he is to hold, and means that.</summary>
    public bool FiresWithWanted => press == EPress.ForWanted;

    /// <summary>He has pressed fire for this gun, and its shot is still to come.</summary>
    public bool HasPressFor(WeaponController? gun) => pressedWith == gun && (HasNewPress || IsPressDue);

    public bool IsPressForGun => pressedWith is { IsGun: true };

    bool ActsOnRelease => press is EPress.HoldsGrenade or EPress.DrawsBow or EPress.ChargesSword;

    /// <summary>He has pulled the trigger, and the shot is soon to come.</summary>
    public bool AwaitsShot => HasShotToCome && player!.playerController!.m_Weapon!.ReadyTime < Time.Now + ClickPatience;

    /// <summary>He has pulled the trigger of a gun that looks ready, and may not be so yet.</summary>
    public bool HasShotToCome => press == EPress.Fires && player is { playerController.m_Weapon.AwaitsShot: true };

    WeaponController? WantedWeapon => player?.m_WeaponsManger is { } weapons ? weapons.GetWeaponAtSlotIndex(weapons.WantedSlot) : null;

    /// <summary>He works the bolt, or loads a gun that has a round already.</summary>
    static bool IsSoonReady(CharacterActor actor) =>
        actor.playerController is { m_Weapon: { } gun } && (gun.IsLoadingMore || actor.AgentState == AgentActionFactory.AgentState.ManualReload) && gun.ReadyTime < Time.Now + ClickPatience;

    /// <summary>He means a gun that takes long between two shots.</summary>
    bool IsPressForSlowGun => pressedWith is { IsGun: true } gun && gun.Row.FireRate > ClickPatience;

    bool IsSecondOfDoubleClick => IsPressForSlowGun && Time.Now < pressTime + ClickSeconds && pressTime - pressedWith!.LastShotTime is > 0 and < DoubleClickSeconds;

    /// <summary>The first click of two has not fired yet, as when he runs.</summary>
    bool HasJustClicked => HasClick && HasShotToCome && IsPressForSlowGun && Time.Now < pressTime + DoubleClickSeconds;

    float HeldSeconds => (float)(Time.Now - fireDownTime);

    static float ChargeStartTime => GameSettings.Instance.BattleSetting.ChargeStartTime;

    /// <summary>Ends the press without its attack: no arrow leaves the bow, the sword does not rush, and nothing is thrown but what he has let go already.</summary>
    public void DropTrigger()
    {
        if (press == EPress.None) return;
        if (player is { AgentState: AgentActionFactory.AgentState.Hold, IsThrowing: false, m_WeaponsManger: { } weapons }) weapons.StopThrowGrenade();
        BreakOff();
    }

    /// <summary>He no longer reaches for what he has pressed fire for. Only a gun goes on under his finger.</summary>
    internal void ForgetPress(EPress waiting = EPress.New)
    {
        if (press != waiting) return;
        press = HasClick ? EPress.None : EPress.GoesOn;
        HasClick = false;
    }

    /// <summary>The one that he has begun is the last, though his finger stays down or he has clicked again.</summary>
    internal void EndBlows()
    {
        if (IsPressForGun) return;
        if (press == EPress.Fires) PutOff();
        else if (player is { AgentState: AgentActionFactory.AgentState.Attack }) ForgetPress();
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
            touch.onUp = _ => OnFingerUp();
        }
        UIEventListener.Get(fireRightBtn.SceneObject).onDrag = OnRotating;
        Listen(Events.HUD_CANCLE_FIRE, SetFire);
        Listen(Events.MSG_ACTION_EXIT_CHARGE, () =>
        {
            // A press that has not charged yet has only heard of the last one's end.
            if (press == EPress.DrawsBow || (press == EPress.ChargesSword && HeldSeconds > ChargeStartTime)) press = EPress.Spent;
        });
        Listen(Events.MSG_FIRELEFT_BTN_STATE, isOn => fireLeftBtn.SceneObject.Active = isOn && actionGroup.Active);
        Listen(Events.CLIENT_BAFFLE_FIRE, OnBaffleFire);
    }

    void OnFireDown()
    {
        if ((press != EPress.None && !HasClick) || player is not { } actor) return;
        var bindings = mainUI.Get<Bindings>();
        if (HasJustClicked)
        {
            bindings?.OnFire();
            return;
        }
        // Nobody else would let go of what the click before has only just begun.
        if (press != EPress.New) EndPress();
        HasClick = false;
        pressedWith = WantedWeapon;
        hasPressedLying = actor.PoseState == eActorState.Prone;
        pressTime = Time.Now;
        if (bindings is { OnlyFiresOn: true })
        {
            press = EPress.GoesOn;
            return;
        }
        press = actor switch
        {
            _ when bindings is { ReachesForWanted: true } => EPress.ForWanted,
            { IsThrowing: true, m_WeaponsManger.HasNextGrenade: false } or { m_WeaponsManger.HasUnseenFollower: true } when !IsPressForGun => EPress.GoesOn,
            { IsThrowing: false, AgentState: AgentActionFactory.AgentState.Hold } => EPress.HoldsGrenade,
            _ => EPress.New,
        };
        if ((MayFire(actor) || actor.ChangeWeapon) && actor.RefuseBySkill(SkillOperationLimitConditionType.FIRE_TYPE))
        {
            press = EPress.GoesOn;
            return;
        }
        // Only a press that has just been made breaks something off.
        bindings?.OnFire();
        if (AgentActionFactory.EndsWithFire(actor.AgentState)) actor.ActionCenter?.ShutDownCurrent();
        FollowPress();
    }

    /// <summary>A wall blocks guns only. For a moment it still seems to when he has put his gun away.</summary>
    bool MayFire(CharacterActor actor) =>
        isFireOn && actor is { ChangeWeapon: false, Over: false } and not { OnBarrier: true, m_WeaponsManger.CurWeaponType: CurWeaponType.Gun } && AgentActionFactory.CanFire(actor.AgentState) && !LooksAround(actor);

    bool CanBegin(CharacterActor actor) => MayFire(actor) && HasFreeHands(actor) && !IsForbidden(actor) && !HasMoreToDo(actor);

    static bool HasFreeHands(CharacterActor actor) => actor is { AgentState: AgentActionFactory.AgentState.Idle, IsThrowing: false } && !AwaitsGun(actor);

    /// <summary>What he has asked for before comes first: the next fire mode, or his last arrow.</summary>
    bool HasMoreToDo(CharacterActor actor) => mainUI.Get<Bindings>() is { ChangesModeFirst: true } || AwaitsLastArrow(actor);

    /// <summary>His last arrow, or his rush with the sword, is still to come, or he may have clicked twice for that one.</summary>
    bool AwaitsLastArrow(CharacterActor actor) => actor is { playerController.AgentProxy.HasReleaseToCome: true } || (actor.HoldsBow && IsSecondOfDoubleClick);

    /// <summary>Whoever fires as his skill ends, or as his last grenade flies, would strike with the hand into which his gun comes back.</summary>
    static bool AwaitsGun(CharacterActor actor) => actor is { AwaitsWeapon: true, m_WeaponsManger.CurWeaponType: CurWeaponType.Riot };

    bool CanFollow(CharacterActor actor) => CanBegin(actor) || EndsLoading(actor);

    /// <summary>A bow is drawn by the finger that has drawn it before, and by no other that is still down. A click is for one gun only.</summary>
    bool GoesOnWith(WeaponController? weapon) => weapon is { IsGun: true } && (weapon == pressedWith || (!weapon.IsChargeWeapon() && Time.Now >= pressTime + ClickSeconds));

    /// <summary>Whoever presses while he loads round by round wants his shot first.</summary>
    bool EndsLoading(CharacterActor actor) =>
        MayFire(actor) && actor.playerController is { m_Weapon: { IsLoadingMore: true, IsReady: true } } && !IsForbidden(actor);

    /// <summary>What he has begun has to stop, though his finger is still down. A shot that is due still leaves.</summary>
    bool HasToStop(CharacterActor actor) =>
        actor.ChangeWeapon || (press is EPress.Fires or EPress.DrawsBow or EPress.ChargesSword && !AwaitsShot && (!isFireOn || actor.AgentState == AgentActionFactory.AgentState.Reload || LooksAround(actor) || IsForbidden(actor)));

    static bool IsForbidden(CharacterActor actor) => actor.IsCarriedOff || actor.IsForbiddenBySkill(SkillOperationLimitConditionType.FIRE_TYPE);

    bool LooksAround(CharacterActor actor) => Panel<CtrlUI_FreeSee>().FreeSeeJoystick.isDown || actor.playerController is { IsFreeView: true };

    /// <summary>Begins what the held button is for as soon as it is possible, and breaks it off when something else needs his hands.</summary>
    void FollowPress()
    {
        if (press == EPress.None || player is not { m_WeaponsManger: { } weapons } actor) return;
        if (press == EPress.ForWanted)
        {
            if (mainUI.Get<Bindings>() is { ReachesForWanted: true }) return;
            press = EPress.New;
            pressedWith = WantedWeapon;
        }
        KeepPress();
        // Whoever breaks off his bandage wants his gun, but not to throw the grenade that comes back.
        if (press == EPress.New && weapons.HasGrenadeToComeBack && AgentActionFactory.EndsWithFire(actor.AgentState)) press = EPress.GoesOn;
        if (press is EPress.New or EPress.GoesOn)
        {
            if (press == EPress.New && EndsLoading(actor) && actor.ActionCenter is { HasBrokenOff: false } action) action.ShutDownCurrent();
            // With another gun in hand, also before a wall, a click for the last one is over.
            if (HasClick && !actor.ChangeWeapon && weapons.GetActiveWeapon() is { } other && other != pressedWith) ForgetPress();
            if (!CanBegin(actor)) return;
            // Another weapon has come into his hand without his asking for it, as one that he has picked up.
            if (weapons.GetActiveWeapon() != pressedWith) ForgetPress();
            if (press == EPress.New || (press == EPress.GoesOn && GoesOnWith(weapons.GetActiveWeapon()))) StartFire(actor, weapons);
        }
        // He could not let go without throwing or shooting.
        else if (ActsOnRelease && actor.ChangeWeapon) BreakOff();
        else if (weapons.GetActiveWeapon() is var held && held != pressedWith)
        {
            // With the gun that has had its shot he needs another press, also when it comes back.
            if (held == null && !HasClick) PutOff();
            else if (held != null || press != EPress.Spent) BreakOff(HasClick ? EPress.None : EPress.GoesOn);
        }
        else if (press != EPress.Spent && HasToStop(actor)) PutOff();
        else if (press == EPress.ChargesSword && HeldSeconds > ChargeStartTime) EventCenter.targetFire(actor, Events.ACTION_CHARGE, true);
    }

    /// <summary>A shot that is still to come waits until a wall before the muzzle is gone, the bolt home, or the empty gun loaded.</summary>
    void KeepPress()
    {
        if (press == EPress.Fires && IsPressForGun && player is { playerController.m_Weapon.HasPull: true } and ({ OnBarrier: true } or { AgentState: AgentActionFactory.AgentState.ManualReload or AgentActionFactory.AgentState.Reload })) BreakOff(isLeftOver ? EPress.GoesOn : EPress.New);
    }

    /// <summary>Lets go for him, once the weapon has noticed the press. A click that could begin nothing is over after a while.</summary>
    void FollowClick()
    {
        if (!HasClick || press == EPress.ForWanted) return;
        if (press == EPress.New)
        {
            if (player is not { } actor) return;
            // A wall may come before the muzzle just as the bolt is home.
            if (IsAboutToBeReady(actor)) clickCountsUntil = Math.Max(clickCountsUntil, Time.Now + ClickPatience);
            else if (Time.Now >= clickCountsUntil && !CanFollow(actor)) ForgetPress();
        }
        else if (HeldSeconds >= Time.FixedDelta && !HasShotToCome)
        {
            HasClick = false;
            EndPress();
        }
    }

    /// <summary>He changes to the weapon that he has asked for, ends a blow, works the bolt, or loads round by round.</summary>
    static bool IsAboutToBeReady(CharacterActor actor) =>
        actor is { ChangeWeapon: true, m_WeaponsManger.IsRearming: false }
            or { AgentState: AgentActionFactory.AgentState.Attack or AgentActionFactory.AgentState.ManualReload }
            or { playerController.m_Weapon: { IsLoadingMore: true, IsReady: false } };

    void StartFire(CharacterActor actor, WeaponsManger weapons)
    {
        fireDownTime = Time.Now;
        var weapon = weapons.GetActiveWeapon();
        isLeftOver = press == EPress.GoesOn && (isLeftOver || weapon != pressedWith);
        pressedWith = weapon;
        if (weapons.CurWeaponType == CurWeaponType.Grenade)
        {
            press = EPress.HoldsGrenade;
            weapons.EnterGrenade();
            return;
        }
        // Nobody strikes while he lies. A click from before he lay down says nothing.
        if ((!HasClick || hasPressedLying) && weapon is not { IsGun: true } && actor.PoseState == eActorState.Prone) actor.ShowRefusal(ActionCenter.NotNowText);
        EventCenter.fire(Events.HUD_START_FIRE);
        press = weapon?.IsChargeWeapon() != true ? EPress.Fires : weapon.ConfigId == Const.EnergySwordId ? EPress.ChargesSword : EPress.DrawsBow;
        if (press == EPress.Fires) FireAtPlayer(Events.ACTION_START_FIRE);
        else if (press == EPress.DrawsBow) EventCenter.targetFire(actor, Events.ACTION_CHARGE, true);
    }

    /// <summary>His finger goes on later. A gun that fires once a press has had its shot.</summary>
    void PutOff()
    {
        if (press is EPress.None or EPress.Spent) return;
        BreakOff(press == EPress.Fires && pressedWith is not { CurFireType: FireMode.auto } && player is not { playerController.m_Weapon.IsTriggerHeld: true } ? EPress.Spent : EPress.GoesOn);
    }

    void BreakOff(EPress next = EPress.None)
    {
        press = next;
        player?.playerController?.DropPress();
    }

    void OnFireUp()
    {
        KeepPress();
        if (isLeftOver && (HasShotToCome || (press == EPress.Fires && player is { OnBarrier: true, playerController.m_Weapon.HasBegunShots: true })))
        {
            player!.playerController!.m_Weapon!.DropPull();
            press = EPress.None;
            return;
        }
        // Whoever has pressed before his skill, and lets go in it, no longer means that.
        var isOver = IsSecondOfDoubleClick || (press == EPress.New && player is { } actor && actor.IsForbiddenBySkill(SkillOperationLimitConditionType.FIRE_TYPE));
        HasClick = !isOver && (press is EPress.New or EPress.ForWanted || HasShotToCome);
        if (HasClick)
        {
            // Whoever has held the button for longer gives up, unless he is only a moment too early.
            clickCountsUntil = Time.Now + (Time.Now < pressTime + ClickSeconds ? ClickPatience : ClickSeconds);
            return;
        }
        EndPress();
    }

    void EndPress()
    {
        var ended = press;
        press = EPress.None;
        switch (ended)
        {
            case EPress.HoldsGrenade when player is { AgentState: AgentActionFactory.AgentState.Hold, m_WeaponsManger: { } weapons }:
                weapons.ThrowGrenade();
                break;
            case EPress.ChargesSword when HeldSeconds < ChargeStartTime:
                EventCenter.fire(Events.MSG_ACTION_NORMAL_ATTACK, Const.EnergySwordId);
                break;
            case EPress.ChargesSword or EPress.DrawsBow:
                EventCenter.fire(Events.MSG_ACTION_BURST_ATTACK, HeldSeconds);
                break;
            case EPress.Fires:
                FireAtPlayer(Events.ACTION_STOP_FIRE);
                break;
        }
    }

    /// <summary>Another finger on a fire button goes on with what is held ready, and otherwise presses anew.</summary>
    void OnFingerUp()
    {
        // The one that is just being lifted still counts.
        var hasOther = Pointers.CountOn(fireRightBtn.SceneObject) + Pointers.CountOn(fireLeftBtn.SceneObject) > 1;
        if (hasOther && ActsOnRelease) return;
        OnFireUp();
        if (hasOther) OnFireDown();
    }

    void SetFire(bool active)
    {
        isFireOn = active;
        foreach (var button in new[] { fireRightBtn, fireLeftBtn }) button.SceneObject.Node<Image>("Icon").Color = active ? Color.White : offColor;
        // What may begin now waits for the next frame, in which he aims again.
        if (!active) FollowPress();
    }

    void OnBaffleFire(bool isActive)
    {
        isForcedToFire = isActive;
        if (isActive) return;
        OnFireUp();
        fireTimer = 0;
    }

    /// <summary>He presses and lets go from frame to frame.</summary>
    void ForceFire()
    {
        fireTimer += Time.Delta;
        if (fireTimer > ForcedFireSeconds) OnBaffleFire(isActive: false);
        else if (press == EPress.None) OnFireDown();
        else OnFireUp();
    }
}
