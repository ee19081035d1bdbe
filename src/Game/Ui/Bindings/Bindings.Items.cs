using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

public sealed partial class Bindings
{
    /// <summary>A wheel's notches come faster than weapons change.</summary>
    const float WeaponScrollSeconds = 0.15f;
    /// <summary>A key that had to wait for longer means nothing any more. A fall or a slip is over by then, only medicine and the like may take longer, or shot after shot with a bolt rifle.</summary>
    const float Patience = 3;

    /// <summary>One for each slot of <see cref="CtrlUI_WeaponInfo"/>.</summary>
    public static readonly EBinding[] GunKeys = [EBinding.FirstWeapon, EBinding.SecondWeapon, EBinding.Sidearm];
    static readonly EBinding[] handKeys = [.. GunKeys, EBinding.Throwable, EBinding.PutAway], waitingKeys = [.. handKeys, EBinding.Reload, EBinding.FireMode];

    double nextWeaponScroll, lastLongerWork;
    bool firesInNextMode;
    /// <summary>
    /// The keys that wait until he is free for them. The last one for what he is to hold comes first; that for throwables stands there as
    /// often as he has pressed it, each time for the next one. Then comes the last one for what his hands are to do, and those for his
    /// skill and the fire mode, which go beside all that.
    /// </summary>
    readonly List<(EBinding Key, double At)> wishes = [];

    /// <summary>He has pressed the key for what he is to hold, and is not free for it yet.</summary>
    public bool ReachesForWanted => wishes is [var first, ..] && handKeys.Contains(first.Key);

    /// <summary>His finger has waited for the fire button since before he asked for something else.</summary>
    public bool OnlyFiresOn => awaitedPress == EPress.GoesOn;

    /// <summary>He has pressed fire after the key for another fire mode, and that still waits.</summary>
    public bool ChangesModeFirst => firesInNextMode && wishes.Exists(static wish => wish.Key == EBinding.FireMode);

    /// <summary>He heals himself or a mate, or the like: what he breaks off when he fires.</summary>
    static bool IsAtLongerWork => Player is { } actor && AgentActionFactory.EndsWithFire(actor.AgentState);

    /// <summary>He is in the water, down or dead, but may soon be ashore, up or back.</summary>
    static bool HasBoundHands => Player is { } actor && (actor.Died || actor.PoseState.BindsHands());

    CtrlUI_PlayerControl Pad => Panel<CtrlUI_PlayerControl>();

    LootList Loot => Panel<CtrlUI_ItemBoxInfo>() is { OfferedRows: > 0 } boxes ? boxes : Panel<CtrlUI_NearItemInfo>();

    void UseItemKeys()
    {
        UseHandKeys();
        if (Pressed(EBinding.NextMedicine)) Panel<CtrlUI_QuickItemBox>().ChooseNextConsume();
        var hasLoot = BagModel.Instance.CheckNearShow() || BagModel.Instance.CheckBoxShow();
        // Whoever presses it once more while he helps his mate up, or draws a sword, does not mean to break that off.
        var isKeyTaken = hasLoot && (Player is { AgentState: AgentActionFactory.AgentState.Rescue or AgentActionFactory.AgentState.Draw } || FindTarget(EBinding.Use) != null);
        Panel<CtrlUI_NearItemInfo>().IsKeyTaken = Panel<CtrlUI_ItemBoxInfo>().IsKeyTaken = isKeyTaken;
        if (Pressed(EBinding.Use) && !Tap(EBinding.Use) && !isKeyTaken) PickUp();
    }

    void NoteHandKey(EBinding key)
    {
        if (!HasFor(key) || (key == EBinding.PutAway && !Pad.HasClick && Tap(key))) return;
        if (key == EBinding.Throwable && wishes is [(EBinding.Throwable, _), ..] && !Pad.FiresWithWanted && !HasBoundHands) wishes.Insert(0, (key, Time.Now));
        else Await(key);
    }

    void UseHandKeys()
    {
        // The button is hidden then.
        if (Pressed(EBinding.Medicine) && HasBoundHands) Await(EBinding.Medicine);
        if (wishes.Count == 0) return;
        // His sights would flash up before it.
        if (wishes.Exists(static wish => wish.Key == EBinding.Medicine) && Player is { IsAim: false, playerController: { } rig }) rig.PauseAim(Time.FixedDelta * 2);
        // His last one has left his hand meanwhile.
        if (!HasFor(EBinding.Throwable)) wishes.RemoveAll(static wish => wish.Key == EBinding.Throwable);
        // He has it already, and what he asks for next need not wait for that.
        if (!IsAtLongerWork && Player is { ChangeWeapon: false, m_WeaponsManger.activeWeaponIndex: >= 0 and var slot }) wishes.RemoveAll(wish => GunKeys.Contains(wish.Key) && SlotOf(wish.Key).WeaponIndex == slot);
        if (IsAtLongerWork || Player is { AgentState: AgentActionFactory.AgentState.ManualReload }) lastLongerWork = Time.Now;
        wishes.RemoveAll(wish => Time.Now >= Math.Max(wish.At, lastLongerWork) + Patience);
        if (wishes is not [var (first, _), ..] || (Player is { } actor && IsHandBusy(actor, first)) || wishes.FindIndex(wish => !IsTooEarly(wish.Key)) is not (>= 0 and var next)) return;

        var wish = wishes[next];
        // A press for the next fire mode waits for this very wish.
        if (!handKeys.Contains(wish.Key)) Tap(wish.Key);
        wishes.Remove(wish);
        if (wish.Key == EBinding.Throwable) TakeThrowable(wish.At);
        else if (handKeys.Contains(wish.Key)) TakeInHand(wish.Key);
    }

    /// <summary>A key for what he does not have does nothing, and replaces nothing that he has asked for before.</summary>
    bool HasFor(EBinding key) => key switch
    {
        EBinding.Throwable => BagModel.Instance.GetBagGrenadeInfoList().Exists(static entry => !IsLeaving(entry)),
        EBinding.Reload => GunKeys.Contains(WantedKey) && GunOf(WantedKey) is { } gun && (Pad.HasPressFor(gun) || Player!.m_WeaponsManger!.CanReload(gun)),
        EBinding.FireMode => GunKeys.Contains(WantedKey),
        _ => !GunKeys.Contains(key) || SlotOf(key).WeaponIndex >= 0,
    };

    WeaponController? GunOf(EBinding gunKey) => Player?.m_WeaponsManger?.GetWeaponAtSlotIndex(SlotOf(gunKey).WeaponIndex);

    /// <summary>He has let it go, and it is his last one of its kind.</summary>
    static bool IsLeaving(BagInfo grenade) => Player is { IsThrowing: true, m_WeaponsManger: { HasNextGrenade: false, ActiveGrenade.NetId: var id } } && id == grenade.netID;

    /// <summary>Whether what he asks for, with a key or a finger, comes too early. He gets it as soon as he is free for it.</summary>
    public bool Waits(EBinding wanted)
    {
        if (IsTooEarly(wanted))
        {
            Await(wanted);
            return true;
        }
        if (wanted == EBinding.Use) ForgetWishes();
        // A press from before throws no grenade: neither one that he takes now, nor at the mate whom he helps up. Nor does it end a reload that he begins now.
        if (wanted is EBinding.Throwable or EBinding.Use || (wanted == EBinding.Reload && Player is { AgentState: not AgentActionFactory.AgentState.Reload })) Pad.ForgetPress();
        return false;
    }

    /// <summary>He begins something longer: to help a mate up, or to draw a sword. What he has asked for in the air or in a blow before it would break that off.</summary>
    void ForgetWishes()
    {
        wishes.RemoveAll(static wish => wish.Key == EBinding.Medicine);
        Player?.playerController?.ForgetWishes();
    }

    /// <summary>Whoever fires wants his gun at once: no longer the medicine that he has asked for in the air, nor to reload after what he breaks off.</summary>
    public void OnFire()
    {
        wishes.RemoveAll(static wish => wish.Key == EBinding.Medicine || (wish.Key == EBinding.Reload && IsAtLongerWork));
        firesInNextMode = wishes.Exists(static wish => wish.Key == EBinding.FireMode);
    }

    bool IsTooEarly(EBinding wanted) => Player is { } actor && wanted switch
    {
        // What he still has to reach for would break it off.
        EBinding.Medicine => HasMoreToDo(actor) || wishes.Exists(static wish => wish.Key == EBinding.Skill) || !actor.IsGrounded || actor.AwaitsWeapon || actor.AgentState is AgentActionFactory.AgentState.Attack or AgentActionFactory.AgentState.Repelled,
        // A bandage or a skill may have put his gun away, and gives it back.
        EBinding.Reload or EBinding.FireMode when actor is { AgentState: AgentActionFactory.AgentState.Repelled } or { m_WeaponsManger.CurWeaponType: CurWeaponType.Riot } => true,
        EBinding.Reload when Pad.HasShotToCome || actor.AgentState == AgentActionFactory.AgentState.ManualReload => true,
        EBinding.FireMode when actor is { playerController.m_Weapon.HasBegunShots: true } => true,
        EBinding.Skill => HasMoreToDo(actor) || HasBoundHands || (actor.AgentState == AgentActionFactory.AgentState.Attack && SkillTakesWeapon),
        // To help a mate up, or to draw a sword.
        EBinding.Use => ReachesForWanted || actor.IsThrowing,
        _ => IsHandBusy(actor, wanted),
    };

    /// <summary>He holds in his hands what his skill throws, or the like.</summary>
    static bool SkillTakesWeapon => Player is { Skill.m_ClientCurSkillCfg.TakeOffHandObjBoo: 1 };

    /// <summary>He still reaches for a weapon or for loot, or is about to shoot or to throw.</summary>
    bool HasMoreToDo(CharacterActor actor) => ReachesForWanted || actor is { playerController.AgentProxy.HasLootToTake: true } || Pad.IsPressDue || actor.IsThrowing || (actor.ChangeWeapon && Pad.HasNewPress);

    /// <summary>It keeps him up, reaches for something or is about to get it back, has a shot to make up for, or what it throws has not left it yet.</summary>
    bool IsHandBusy(CharacterActor actor, EBinding wanted) => HasBoundHands || (actor.ChangeWeapon && (HasClickForLast || !MayChooseAnew(actor, wanted))) || actor is { IsThrowing: true } or { AwaitsWeapon: true } or { AwaitsMedicine: true } || Pad.IsPressDue;

    /// <summary>What he reaches for is not in his hand yet, and he has neither chosen it nor pressed fire for it. To another gun he may turn at once.</summary>
    bool MayChooseAnew(CharacterActor actor, EBinding wanted) => actor.m_WeaponsManger is { } weapons && (weapons.IsRearming || (weapons.IsReaching && !Pad.HasPressFor(weapons.GetWeaponAtSlotIndex(weapons.WantedSlot)) && GunKeys.Contains(wanted)));

    /// <summary>He has clicked for his gun before he asked for something else.</summary>
    bool HasClickForLast => Pad is { HasClick: true, IsPressForGun: true, FiresWithWanted: false };

    void Await(EBinding wanted)
    {
        // Whoever comes back from the dead is well, and has a full gun in his hand. He wants it so.
        if (Player is { Died: true }) return;
        if (awaitedPress == EPress.New && wanted is not (EBinding.Reload or EBinding.FireMode or EBinding.Skill)) awaitedPress = EPress.GoesOn;
        // Whoever holds the button strikes on and on.
        if (wanted is EBinding.Medicine or EBinding.Skill) Pad.EndBlows();
        // One more throw gives way to what he asks for after it.
        if (wanted != EBinding.FireMode && Player is { IsThrowing: true }) Pad.ForgetPress();
        if (handKeys.Contains(wanted))
        {
            // What he wants to do with the gun that he holds, or gets anyway, he still wants.
            var isSame = wanted == WantedKey;
            if (!isSame) Pad.ForgetPress(EPress.ForWanted);
            wishes.RemoveAll(other => other.Key != EBinding.Skill && (!isSame || other.Key is not (EBinding.Reload or EBinding.FireMode)));
            wishes.Insert(0, (wanted, Time.Now));
            return;
        }
        if (wanted == EBinding.Skill) wishes.RemoveAll(static other => other.Key == EBinding.Skill);
        else if (wanted != EBinding.FireMode) wishes.RemoveAll(static other => other.Key is not (EBinding.FireMode or EBinding.Skill) && !handKeys.Contains(other.Key));
        wishes.Add((wanted, Time.Now));
    }

    /// <summary>The key for what he has asked for last, or else that of the gun which he holds or is about to get.</summary>
    EBinding WantedKey => ReachesForWanted ? wishes[0].Key : KeyOf(Player?.m_WeaponsManger?.WantedSlot);

    EBinding KeyOf(int? weaponIndex) => GunKeys.FirstOrDefault(key => SlotOf(key).WeaponIndex is >= 0 and var index && index == weaponIndex);

    WeaponUI SlotOf(EBinding gunKey) => Panel<CtrlUI_WeaponInfo>().Slots[Array.IndexOf(GunKeys, gunKey)];

    /// <summary>A gun's key takes it out and never puts it away, however often it is pressed.</summary>
    void TakeInHand(EBinding wanted)
    {
        if (wanted == EBinding.PutAway) PutAway();
        else if (SlotOf(wanted).WeaponIndex != Player?.m_WeaponsManger?.activeWeaponIndex) Tap(wanted);
        else Player.m_WeaponsManger.KeepInHand();
    }

    /// <summary>A tap on what is in hand puts it away. Between two bandages there is no button that breaks them off.</summary>
    void PutAway()
    {
        if (Player is { m_WeaponsManger: { IsRearming: true } weapons }) weapons.ForgetSwitch();
        else if (Player is { AgentState: AgentActionFactory.AgentState.UseItem, ActionCenter: { } action }) action.ShutDownCurrent();
        else if (Panel<CtrlUI_QuickItemBox>().IsThrowableInHand) Tap(EBinding.Throwable);
        else tapper.Tap(Panel<CtrlUI_WeaponInfo>().Slots.FirstOrDefault(static slot => slot.isOn)?.inActive);
    }

    /// <summary>As with the guns, its key never leaves him with empty hands.</summary>
    void TakeThrowable(double askedAt)
    {
        // The next one has come by itself.
        if (Player?.m_WeaponsManger?.HasAnswered(askedAt) == true) return;
        var box = Panel<CtrlUI_QuickItemBox>();
        if (!box.IsThrowableInHand)
        {
            Tap(EBinding.Throwable);
            return;
        }
        // A click for one more blow throws nothing.
        if (box.ChooseNextGrenade()) Pad.ForgetPress();
    }

    void PickUp()
    {
        if (Loot.OfferedRows > 0) Loot.PickAtCursor();
        else if (!tapper.Tap(Find("BoxBtn")) && !tapper.Tap(Find("NearBtn")) && Player is { IsAim: true } actor && BagModel.Instance.CheckNearShow()) actor.ShowRefusal(AgentProxy.CannotPickUpText);
    }

    /// <param name="step">1 when the wheel is turned toward the player, else −1.</param>
    void Scroll(CharacterActor actor, int step)
    {
        if (actor is { IsAim: true } or { playerController.HasSightsInMind: true }) Panel<CtrlUI_MirrorInfo>().ChooseNext(-step);
        else if (Loot is { OfferedRows: > 0, Cursor.HasChoice: true }) Loot.MoveCursor(step);
        else if (Time.Now >= nextWeaponScroll) TakeNextGun(step);
    }

    void TakeNextGun(int step)
    {
        nextWeaponScroll = Time.Now + WeaponScrollSeconds;
        var guns = GunKeys.Where(key => SlotOf(key).WeaponIndex >= 0).ToList();
        if (guns.Count == 0) return;
        var wanted = guns.IndexOf(WantedKey);
        if (wanted >= 0) Await(guns[(wanted + step + guns.Count) % guns.Count]);
        // From a grenade, his bat or empty hands he comes back to his last gun.
        else Await(guns[Math.Max(guns.IndexOf(KeyOf(Player?.m_WeaponsManger?.LastGunSlot)), 0)]);
    }
}
