/*
 * Plays the use of an item on a client and, for the local player, chains bandages. Entering builds
 * a DrugController from the item id, has the weapon put away and starts the eating or bandaging
 * animation. Leaving stops the delayed steps and clears the visuals, then Finish or BreakOff
 * settles what follows. After a successful bandage continueUse stays set and UseNextBandage asks
 * for another, so that the next entry leaves the weapon alone.
 */
using System.Collections;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Character;

/// <summary>Shows somebody who eats, drinks or bandages himself. One bandage leads to the next while he needs them.</summary>
public sealed class ClientSubStateUseItem : ClientSubStateBase
{
    const int UsingText = 502;
    /// <summary>How long each animation waits for a weapon to be put away.</summary>
    const float BandageDelaySeconds = 0.3f;
    const float EatDelaySeconds = 0.55f;
    const float FoodInHandSeconds = 0.2f;

    /// <summary>
    /// Made anew at each entry. The properties and helpers below read it, so they work only once
    /// the state has been entered.
    /// </summary>
    DrugController drug = null!;
    /// <summary>The weapon stays away for the next bandage.</summary>
    bool continueUse;
    Routine? animationDelay;
    Routine? foodDelay;

    bool IsEaten => drug._DrugType is DrugType.Popcan or DrugType.HpFood or DrugType.SpFood;

    bool IsWound => drug._DrugType is DrugType.Bandage or DrugType.FlyEgg;

    ActionLabel Label => new(UsingText, drug.ConfigId);

    /// <summary>
    /// False once another action has taken the place of UseItem or he has broken off, which ends
    /// the chain of bandages.
    /// </summary>
    bool GoesOn => Actor is { AgentState: AgentActionFactory.AgentState.UseItem, ActionCenter.HasBrokenOff: false };

    bool IsUsing => charCore.StateComp.CheckCurSubState(ESubStateType.UseItem);

    /// <summary>
    /// Net id of the first bandage in the bag; 0 means that there is none.
    /// </summary>
    uint NextBandage => charCore.CharDataOwner.bagItemData.FirstOrDefault(entry => entry.ItemID == Const.BandageId)?.NetID ?? 0;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.BeginAction(AgentActionFactory.AgentState.UseItem);
        drug = new DrugController(charCore.StateComp.UseItemId);
        drug.DataInit();
        if (Actor.IsLocal)
        {
            Actor.LeaveAim();
            if (!continueUse) Weapons?.GetOffCurWeapon_Req();
            if (Actor.IsRealPlayer) OpenCountdown();
        }

        var isHolstering = Weapons?.reEquipWeapon == true;
        if (IsEaten) animationDelay = Do(Eat, isHolstering, EatDelaySeconds);
        else if (IsWound) animationDelay = Do(() => ShowBandaging(true), isHolstering, BandageDelaySeconds);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        animationDelay?.Stop();
        foodDelay?.Stop();
        // Cleared before Finish can set it again. Left over from the bandage before, it would keep
        // the weapon away after a use that was broken off.
        continueUse = false;
        if (IsEaten) drug.UnEquip();
        else ShowBandaging(false);
        if (isLocalPlayer && drug._DrugType == DrugType.Bandage) charCore.TellPlayer(Events.HP_HEAL_RESULT_STATE, SubStateIsSuccess);
        // A change to None ends here: the visuals are cleared, but no further bandage starts and
        // the weapon is not asked back.
        if (newState == ESubStateType.None) return;

        if (SubStateIsSuccess) Finish();
        else BreakOff();
        if (Actor.IsLocal && !continueUse) Weapons?.GetOnCurWeapon_Req();
    }

    void OpenCountdown()
    {
        charCore.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, drug.UseSeconds(charCore.CharDataOwner), Label);
        charCore.TellPlayer(Events.MSG_GUIDE_USEITEM);
        if (drug._DrugType == DrugType.Bandage) charCore.TellPlayer(Events.SHOW_HP_HUD_HEAL_VALUE, charCore.CharData.GetCurHealValue(drug.ConfigId, drug.BuffId));
    }

    void ShowBandaging(bool isOn)
    {
        if (Actor.IsLocal) Body?.SetBool(AnimHelper.useBandageHashId, isOn);
    }

    void Eat()
    {
        foodDelay = Actor.After(FoodInHandSeconds, TakeFood);
        if (!Actor.IsLocal || Body is not { } body) return;
        body.SetFloat(AnimHelper.eatTypeHashId, drug.IsBananaAnim ? 1 : 0);
        body.SetBool(AnimHelper.isEatEndHashId, false);
        body.ForceCrossFade(AnimHelper.Eat_Prepare, FadeSeconds, AnimHelper.UpperLayer, normalizedTime: 0);
    }

    void TakeFood()
    {
        if (Weapons?.WeaponRoot is { } hand) drug.Equip(hand);
    }

    void Finish()
    {
        if (IsEaten) Body?.SetBool(AnimHelper.isEatEndHashId, true);
        // The bag can still list the bandage just used, so this is only a first check;
        // UseNextBandage looks again a frame later.
        continueUse = isLocalPlayer && Actor.ActionCenter is { HasBrokenOff: false } && drug.ConfigId == Const.BandageId && charCore.CharData.CanUseHpItem(drug.ConfigId) && NextBandage != 0;
        if (!continueUse) return;
        // GoesOn needs this action to be running when UseNextBandage checks it after its first
        // wait.
        Actor.BeginAction(AgentActionFactory.AgentState.UseItem);
        Actor.StartRoutine(UseNextBandage());
    }

    void BreakOff()
    {
        if (IsEaten && Actor.IsLocal) Body?.LeaveStates(AnimHelper.UpperLayer, AnimHelper.Eat_Prepare, AnimHelper.Eat_Execute);
        charCore.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, Label);
    }

    /// <summary>He is busy with it from the end of the last one on, and can break it off.</summary>
    IEnumerator UseNextBandage()
    {
        // The last one leaves the bag first.
        yield return null;
        if (GoesOn && NextBandage is not 0 and var netId)
        {
            Actor.EndAction(AgentActionFactory.AgentState.UseItem);
            EventCenter.fire(Events.BAG_USE_ITEM, netId, Const.BandageId);
            while (!IsUsing && GoesOn) yield return null;
        }
        // The next use has begun, and its own exit will see to the weapon. Otherwise the chain
        // ends here, and the weapon that was kept away for it is brought back.
        if (IsUsing) yield break;
        continueUse = false;
        Weapons?.GetOnCurWeapon_Req();
        Actor.EndAction(AgentActionFactory.AgentState.UseItem);
    }
}
