/*
 * Gathers movement, aim and weapon from three events. Each handler stores what its event tells and
 * then judges the whole state anew, so the events may come in any order.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>While he moves with a listed weapon and does not aim.</summary>
public sealed class BtOnUseAssignWeaponAndNoAimAndMove : WeaponKindTrigger
{
    /// <summary>
    /// Movement is set by one event alone, so nothing can fire before that event has come.
    /// </summary>
    bool _IsMove, _IsAim;
    WeaponType _wType = WeaponType.None;

    protected override bool TakesAll => false;

    public override void OnCreate()
    {
        base.OnCreate();
        Watch(
            manager => manager.OnUseAssignWeaponAndNoAimAndMoveTrigger += onUseAssignWeaponAndNoAimAndMoveTrigger,
            manager => manager.OnUseAssignWeaponAndNoAimAndMoveTrigger -= onUseAssignWeaponAndNoAimAndMoveTrigger);
        Watch(
            manager => manager.OnChangeWeaponTrigger += onChangeWeaponTrigger,
            manager => manager.OnChangeWeaponTrigger -= onChangeWeaponTrigger);
        Watch(manager => manager.OnOpenScopeTrigger += onOpenScope, manager => manager.OnOpenScopeTrigger -= onOpenScope);
    }

    void onUseAssignWeaponAndNoAimAndMoveTrigger(uint netId, bool isMoveBoo, bool isAimBoo, WeaponType wType)
    {
        if (netId != ownerNetId) return;
        _IsMove = isMoveBoo;
        _IsAim = isAimBoo;
        _wType = wType;
        _CheckTrigger();
    }

    void onChangeWeaponTrigger(uint netId, WeaponType wType)
    {
        if (netId != ownerNetId) return;
        _wType = wType;
        _CheckTrigger();
    }

    void onOpenScope(uint netId, WeaponType type, bool isOpen)
    {
        if (netId != ownerNetId) return;
        _IsAim = isOpen;
        _CheckTrigger();
    }

    /// <summary>
    /// Moving with a matching weapon fires; opening the scope then lets go, and closing it fires
    /// again. It runs after each stored event, so the same answer may be given twice in a row.
    /// </summary>
    void _CheckTrigger() => Follow(Matches(_wType) && _IsMove && !_IsAim);
}
