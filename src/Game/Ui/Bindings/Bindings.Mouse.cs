using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class Bindings
{
    readonly KeyPointer view = new(1);
    readonly HeldKey trigger = new(2), freeLook = new(3), skill = new(4);
    /// <summary>The mouse turns the view and fires.</summary>
    bool hasMouse;
    /// <summary>The button is down, and went down while the mouse was captured.</summary>
    bool isAimHeld;
    /// <summary>The button is down, and waits until there is something to press. Once he has asked for something else, his finger only goes on.</summary>
    EPress awaitedPress;
    /// <summary>The skill's key is down, and waits until he can begin to aim it.</summary>
    bool wantsToAimSkill;

    /// <summary>The winner's picture has nothing to click, and a free pointer would stand on his face.</summary>
    bool IsPictured => situation == ESituation.Spectating && !IsPointerFreed && Player is { playerController.HasWon: true };

    void Capture(bool captures)
    {
        Input.IsMouseCaptured = captures || IsPictured;
        if (captures == hasMouse) return;
        hasMouse = captures;
        if (captures)
        {
            // Without a pointer he could not close them.
            hud.GetComp<CtrlUI_TalkSubView>()?.CloseBoxes();
            return;
        }
        isAimHeld = false;
        awaitedPress = EPress.None;
        view.Release(clicks: false);
        DropTrigger();
        CloseWheels();
        if (Player is { IsLocalPlayer: true } actor) actor.LeaveAim();
    }

    /// <summary>Whoever opens his bag does not mean to throw what he holds ready, nor to fire on under it.</summary>
    void DropTrigger()
    {
        Pad.DropTrigger();
        trigger.Pointer.Release();
    }

    void ReleaseHolds()
    {
        foreach (var key in new[] { freeLook, skill }) key.Pointer.Release(clicks: false);
        if (isTalking) Panel<CtrlUI_TalkSubView>().HoldToTalk(isTalking = false);
    }

    void UseHeldKeys()
    {
        // He looks aside for as long as the key is down, once he no longer aims and a shot that is due has left.
        if (Down(EBinding.FreeLook) && !freeLook.IsHolding && Player is { } actor && !HasMoreToDo(actor)) freeLook.Press(FindTarget(EBinding.FreeLook));
        freeLook.ReleaseUnless(Down(EBinding.FreeLook) && KeyPointer.CanPress(freeLook.Pointer.Held));
        if (!Pressed(EBinding.Skill)) FollowSkillKey();
        else if (Panel<CtrlUI_SkillSys>().IsHeldToAim)
        {
            wantsToAimSkill = true;
            // Whoever holds the button strikes on and on.
            if (SkillTakesWeapon) Pad.EndBlows();
        }
        else if (HasBoundHands) Await(EBinding.Skill);
        else Tap(EBinding.Skill);
        if (wantsToAimSkill && !IsTooEarly(EBinding.Skill))
        {
            wantsToAimSkill = false;
            skill.Press(FindTarget(EBinding.Skill));
        }
        // Whoever opens a screen does not mean to throw what he aims.
        if ((BindingTable.Of(EBinding.Skill).When & situation) == 0) Panel<CtrlUI_SkillSys>().DropAim();
        skill.ReleaseUnless(Down(EBinding.Skill));
    }

    /// <summary>He may let go before he can begin to aim. With a screen open he no longer means it.</summary>
    void FollowSkillKey()
    {
        if (!wantsToAimSkill || Down(EBinding.Skill)) return;
        wantsToAimSkill = false;
        if ((BindingTable.Of(EBinding.Skill).When & situation) != 0) Await(EBinding.Skill);
    }

    void UseMouse(CharacterActor actor)
    {
        Look(Input.Look);
        FollowAimButton(actor);
        if (Pressed(EBinding.Fire)) awaitedPress = EPress.New;
        else if (awaitedPress == EPress.GoesOn && !Down(EBinding.Fire)) awaitedPress = EPress.None;
        // A click for what he reaches for comes after the shot that is due before that.
        if (!ReachesForWanted || !(Pad.AwaitsShot || HasClickForLast))
        {
            if (awaitedPress != EPress.None && trigger.Press(FindTarget(EBinding.Fire))) awaitedPress = EPress.None;
            if (!Down(EBinding.Fire)) awaitedPress = EPress.None;
        }
        trigger.ReleaseUnless(Down(EBinding.Fire));
        UseMarkButton();
        if (Input.ScrollClicks != 0) Scroll(actor, step: Input.ScrollClicks > 0 ? -1 : 1);
    }

    void Look(Vector2 counts)
    {
        if (OpenWheel is { } wheel) wheel.DragInWheel(counts);
        else if (counts == Vector2.Zero) return;
        else if (freeLook.IsHolding) freeLook.Pointer.Drag(counts * MouseLook.DegreesPerCount);
        else if (skill.IsHolding) MouseLook.Turn(skill.Pointer, counts);
        else if (KeyPointer.CanPress(view.Held) || view.Press(Find("DragArea/RotateArea"))) MouseLook.Turn(view, counts);
    }

    /// <summary>For fingers the button is a switch, which the game also turns off itself. So this compares the two every frame.</summary>
    void FollowAimButton(CharacterActor actor)
    {
        // What he has clicked for flies.
        if (Pressed(EBinding.Aim)) isAimHeld = Pad.HasClick || !tapper.Tap(Find("CancelBtn"));
        else if (!Down(EBinding.Aim)) isAimHeld = false;
        if (actor.playerController is not { } rig) return;
        if (!isAimHeld) rig.AimState = false;
        else if (!rig.AimState) Tap(EBinding.Aim);
    }
}
