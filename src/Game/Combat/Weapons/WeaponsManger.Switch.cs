using System.Collections;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Combat;

// Changing what is in hand.
public sealed partial class WeaponsManger
{
    const string SwitchWeaponAnim = "ChangeWeapon";
    const float SwitchSeconds = 0.3f;
    const int UnusableWeaponText = 1167;

    Routine? changeRoutine;
    /// <summary>What an action has put away: its kind, and its slot or the grenade's net id.</summary>
    CurWeaponType curWeaponType;
    int curValue;
    /// <summary>The last request around an action was to take the weapon out again, not to put it away.</summary>
    bool isActive;

    /// <summary>An action has put something away that comes back after it.</summary>
    public bool reEquipWeapon { get; set; }

    /// <summary>The slot that comes back after the action, or −1.</summary>
    public int ReEquipWeaponIndex => reEquipWeapon && curWeaponType != CurWeaponType.Grenade ? curValue : NoSlot;

    bool HaveOffWeapon => curWeaponType switch
    {
        CurWeaponType.Melee or CurWeaponType.Gun => GetWeaponAtSlotIndex(curValue) != null,
        CurWeaponType.Grenade => ActiveGrenade != null,
        _ => true,
    };

    public void SwitchWeapon_Req(int slot) => SwitchAll_Req(CurWeaponType.Gun, slot);

    public void SwitchGrenade_Req(uint itemNetId) => SwitchAll_Req(CurWeaponType.Grenade, (int)itemNetId);

    /// <summary>Reaches for a weapon, then asks the server for it. Asking for what is in hand puts it away.</summary>
    /// <param name="value">A slot, or the net id of a grenade.</param>
    public void SwitchAll_Req(CurWeaponType type, int value)
    {
        StopCurrentCoroutine();
        var weapon = type == CurWeaponType.Grenade ? null : GetWeaponAtSlotIndex(value);
        var isForbidden = weapon is { isActive: false } && m_Actor.Core.CharDataOwner.checkWeaponUnuseType(weapon.weaponType);
        if (isForbidden) LuaHelper.ShowFlowText(UnusableWeaponText);
        if (isForbidden || (type == CurWeaponType.Gun && weapon == null))
        {
            m_Actor.ActionChangeWeapon = false;
            return;
        }
        // Once the grenade has left the hand, the server would no longer put its pin back.
        if (IsHoldingThrow) StopThrowGrenade();
        m_Actor.ChangeWeapon = true;
        changeRoutine = m_Actor.StartRoutine(Switch(type, value));
    }

    /// <summary>Gives up a switch that has not been sent yet.</summary>
    public void StopCurrentCoroutine()
    {
        if (!m_Actor.ChangeWeapon) return;
        changeRoutine?.Stop();
        m_Actor.ChangeWeapon = false;
    }

    /// <summary>Frees the hands for an action, and remembers what they held.</summary>
    public void GetOffCurWeapon_Req()
    {
        if (m_Actor.ChangeWeapon && m_Actor.ActionChangeWeapon)
        {
            StopCurrentCoroutine();
            isActive = false;
        }

        var isTakingOutAgain = m_Actor.ChangeWeapon && isActive;
        if (isTakingOutAgain)
        {
            StopCurrentCoroutine();
            isActive = false;
            reEquipWeapon = true;
            return;
        }

        curWeaponType = CurWeaponType;
        reEquipWeapon = curWeaponType != CurWeaponType.Riot;
        if (!reEquipWeapon) return;
        curValue = curWeaponType == CurWeaponType.Grenade ? (int)ActiveGrenade!.NetId : activeWeaponIndex;
        isActive = false;
        SwitchAll_Req(curWeaponType, curValue);
    }

    /// <summary>Takes out again what <see cref="GetOffCurWeapon_Req"/> put away, unless the player has chosen something else.</summary>
    public void GetOnCurWeapon_Req()
    {
        var comesBack = reEquipWeapon && !m_Actor.ActionChangeWeapon && HaveOffWeapon;
        reEquipWeapon = false;
        if (!comesBack) return;

        var isStillPuttingAway = m_Actor.ChangeWeapon && !isActive;
        isActive = true;
        if (isStillPuttingAway) StopCurrentCoroutine();
        else SwitchAll_Req(curWeaponType, curValue);
    }

    /// <summary>The character goes down: everything is put away.</summary>
    public void ExitCurWeaponState()
    {
        StopCurrentCoroutine();
        if (ActiveGrenade != null) StopThrowGrenade();
        m_Actor.Core.ItemNetComp.Cmd_GetOffAllWeapon();
    }

    public void SwitchToWeapon_Res(WeaponController weapon)
    {
        RefreshWeapon(weapon);
        EndSwitch();
        onSwitchedToWeapon?.Invoke(weapon);
    }

    public void GetOffWeapon_Res(WeaponController weapon)
    {
        EmptyHandOf(weapon);
        RefreshWeapon(weapon);
        EndSwitch();
        onGetOffWeapon?.Invoke(weapon);
    }

    /// <summary>A main weapon has moved to the other side of the back.</summary>
    public void RefreshWeaponPos_Res(WeaponController weapon)
    {
        if (weapon.weaponPos == WeaponPos.Main) weapon.DeActivate(HolsterOf(weapon), visible: !m_Actor.NearWall);
    }

    void EndSwitch()
    {
        m_Actor.ChangeWeapon = false;
        m_Actor.ActionChangeWeapon = false;
    }

    IEnumerator Switch(CurWeaponType type, int value)
    {
        if (m_Actor.PoseState is eActorState.Stand or eActorState.Squat or eActorState.Prone)
        {
            m_Actor.PlayAnimation(SwitchWeaponAnim, AnimHelper.UpperLayer, 0);
            yield return Wait.Seconds(SwitchSeconds);
        }
        if (type == CurWeaponType.Grenade) Sync.Cmd_SwitchGrenade((uint)value);
        else if (type != CurWeaponType.Riot) Sync.Cmd_SwitchWeapon(value);
    }
}
