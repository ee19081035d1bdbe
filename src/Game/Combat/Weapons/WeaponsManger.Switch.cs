using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Combat;

// Changing what is in hand.
public sealed partial class WeaponsManger
{
    const int UnusableWeaponText = 1167;

    readonly WeaponSwitch change;
    readonly HeldWeapons lastHeld;
    /// <summary>What an action has put away, and what comes back after it.</summary>
    Grip? putAway;

    /// <summary>He is changing what he holds.</summary>
    public bool IsSwitching => change.IsPending;

    /// <summary>He reaches for something, and the server has not been asked for it yet.</summary>
    public bool IsReaching => change.IsReaching;

    /// <summary>He reaches for what he held before, with empty hands and without having asked for it. Whatever he asks for now comes in place of it.</summary>
    public bool IsRearming => change is { IsReaching: true, ComesBack: true } && InHand == Grip.Empty;

    /// <summary>An action has put something away that comes back after it.</summary>
    public bool reEquipWeapon => putAway != null;

    public bool HasGrenadeToComeBack => putAway is { GrenadeId: not 0 };

    /// <summary>The slot that comes back after the action, or −1.</summary>
    public int ReEquipWeaponIndex => putAway?.Slot ?? NoSlot;

    /// <summary>The slot that he holds or reaches for, or that comes back after an action, a skill or his last grenade; or −1.</summary>
    public int WantedSlot => reEquipWeapon ? ReEquipWeaponIndex : IsSwitching ? change.Wish.Slot : m_Actor.AwaitsWeapon ? lastHeld.Last : IsThrowing && !HasNextGrenade ? lastHeld.AfterGrenades : activeWeaponIndex;

    /// <summary>The slot of the gun that he holds or has held last, or −1.</summary>
    public int LastGunSlot => lastHeld.LastGun;

    /// <summary>His hand is full, as the server knows it when it hears of what he does now.</summary>
    public bool HoldsAnything => change.Outcome != Grip.Empty;

    /// <summary>He swims, is down or uses a skill, and gets back what was put away once he is ashore, helped up or done with it.</summary>
    bool AreHandsNeeded => m_Actor.PoseState.BindsHands() || m_Actor.Skill is { NeedsHand: true };

    Grip InHand => new(activeWeaponIndex, ActiveGrenade?.NetId ?? 0);

    public void SwitchWeapon_Req(int slot) => SwitchAll_Req(CurWeaponType.Gun, slot);

    public void SwitchGrenade_Req(uint itemNetId) => SwitchAll_Req(CurWeaponType.Grenade, (int)itemNetId);

    /// <summary>Reaches for a weapon, then asks the server for it. Asking for what is in hand puts it away.</summary>
    /// <param name="type">What it is.</param>
    /// <param name="value">A slot, or the net id of a grenade.</param>
    void SwitchAll_Req(CurWeaponType type, int value)
    {
        putAway = null;
        var chosen = type == CurWeaponType.Grenade ? Grip.Grenade((uint)value) : Grip.Weapon(value);
        // It is already on its way, and now he has asked for it.
        if (change.IsReaching && change.Wish == chosen) change.ComesBack = false;
        else if (StillHas(chosen)) Take(chosen == change.Outcome ? Grip.Empty : chosen);
        else change.End();
    }

    /// <summary>Frees the hands for an action, and remembers what they held, or were about to hold.</summary>
    public void GetOffCurWeapon_Req()
    {
        RememberHeld();
        if (change.Outcome != Grip.Empty) Take(Grip.Empty);
        else change.End();
    }

    /// <summary>Takes out again what <see cref="GetOffCurWeapon_Req"/> put away, unless the player has chosen something else.</summary>
    public void GetOnCurWeapon_Req()
    {
        if (putAway is not { } back || AreHandsNeeded) return;
        putAway = null;
        if (change.IsReaching) change.End();
        if (change.Outcome != back && StillHas(back)) Take(back, comesBack: true);
        // It has not left his hand yet, and its reload may have been broken off for this.
        else m_Actor.Core.TellPlayer(Events.ReloadAction);
    }

    /// <summary>He no longer reaches for something else, nor does what he needs free hands for. A reload may have been broken off for that.</summary>
    public void KeepInHand()
    {
        if (!change.IsReaching) return;
        change.End();
        m_Actor.ActionCenter?.ShutDownCurrent();
        // A bandage ends only when the server says so, and then gives back what it has put away.
        if (!reEquipWeapon) m_Actor.Core.TellPlayer(Events.ReloadAction);
    }

    /// <summary>He takes nothing in hand, and nothing comes back to it.</summary>
    public void ForgetSwitch()
    {
        change.End();
        putAway = null;
    }

    /// <summary>A skill needs his hand. After it he gets what he is just reaching for, and not what he is putting away.</summary>
    public void HurrySwitch()
    {
        if (putAway == null) change.Hurry();
    }

    /// <summary>The character goes down: everything is put away, until he is helped up.</summary>
    public void ExitCurWeaponState()
    {
        RememberHeld();
        if (ActiveGrenade != null) StopThrowGrenade();
        change.PutAllAway();
    }

    /// <summary>
    /// The last grenade is gone, which his hand may learn only after this. The weapon from before comes back, unless the
    /// player has chosen something else. If something needs his hands meanwhile, it comes after that.
    /// </summary>
    public void OnGrenadesGone(int slot)
    {
        followsBy = 0;
        if (putAway != null || AreHandsNeeded) putAway = Grip.Weapon(slot);
        else if (!IsSwitching && change.Outcome.Slot == NoSlot && StillHas(Grip.Weapon(slot))) Take(Grip.Weapon(slot), comesBack: true);
    }

    /// <summary>The server could not give what it was asked for.</summary>
    public void OnSwitchRefused() => change.OnAnswered();

    public void SwitchToWeapon_Res(WeaponController weapon)
    {
        RefreshWeapon(weapon);
        OnHandsChanged();
        onSwitchedToWeapon?.Invoke(weapon);
    }

    public void GetOffWeapon_Res(WeaponController weapon)
    {
        EmptyHandOf(weapon);
        RefreshWeapon(weapon);
        OnHandsChanged();
        onGetOffWeapon?.Invoke(weapon);
    }

    /// <summary>A main weapon has moved to the other side of the back.</summary>
    public void RefreshWeaponPos_Res(WeaponController weapon)
    {
        if (weapon.weaponPos == WeaponPos.Main) weapon.DeActivate(HolsterOf(weapon), visible: !m_Actor.NearWall);
    }

    void Take(Grip wish, bool comesBack = false)
    {
        var weapon = GetWeaponAtSlotIndex(wish.Slot);
        var isForbidden = weapon is { isActive: false } && m_Actor.Core.CharDataOwner.checkWeaponUnuseType(weapon.weaponType);
        if (isForbidden)
        {
            m_Actor.ShowRefusal(UnusableWeaponText);
            change.End();
            return;
        }
        // Once the grenade has left the hand, the server would no longer put its pin back.
        if (IsHoldingThrow) StopThrowGrenade();
        change.Begin(wish, comesBack);
    }

    bool StillHas(Grip grip) =>
        grip.GrenadeId != 0 ? m_Actor.Core.CharDataOwner.GetBagData(grip.GrenadeId) != null : GetWeaponAtSlotIndex(grip.Slot) != null;

    void OnHandsChanged()
    {
        change.OnHandsChanged();
        // With what he holds now he can begin at once.
        m_Actor.EndAction(AgentActionFactory.AgentState.Attack);
        // Who holds something has nothing left that waits to come back, unless it is about to be taken from him again.
        if (IsSwitching || AreHandsNeeded || change.Outcome == Grip.Empty) return;
        putAway = null;
        m_Actor.Skill?.OnArmed();
    }

    void RememberHeld()
    {
        var held = change.IsReaching ? change.Wish : change.Outcome;
        if (held != Grip.Empty) putAway = held;
    }
}
