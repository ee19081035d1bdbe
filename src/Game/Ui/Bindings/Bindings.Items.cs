using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class Bindings
{
    /// <summary>A wheel's notches come faster than weapons change.</summary>
    const float WeaponScrollSeconds = 0.15f;

    static readonly EBinding[] gunKeys = [EBinding.FirstWeapon, EBinding.SecondWeapon, EBinding.Sidearm];

    double nextWeaponScroll;
    /// <summary>The last key for a gun, or for empty hands. It waits while he changes weapons.</summary>
    EBinding? wantedInHand;

    LootList Loot => Panel<CtrlUI_ItemBoxInfo>() is { OfferedRows: > 0 } boxes ? boxes : Panel<CtrlUI_NearItemInfo>();

    void UseItemKeys()
    {
        if (Pressed(EBinding.Squat) && FindTarget(EBinding.Squat) != null) EventCenter.fire(Events.SquatAction);
        if (Pressed(EBinding.PutAway) && !Tap(EBinding.PutAway)) wantedInHand = EBinding.PutAway;
        UseGunKeys();
        if (Pressed(EBinding.Throwable)) TakeThrowable();
        if (Pressed(EBinding.NextMedicine)) Panel<CtrlUI_QuickItemBox>().ChooseNextConsume();
        if (Pressed(EBinding.Use) && !Tap(EBinding.Use)) PickUp();
    }

    /// <summary>A gun's key takes it out and never puts it away, however often it is pressed.</summary>
    void UseGunKeys()
    {
        foreach (var key in gunKeys)
            if (Pressed(key)) wantedInHand = key;
        if (wantedInHand is not { } wanted || Player is { ChangeWeapon: true }) return;
        wantedInHand = null;
        if (wanted == EBinding.PutAway) PutAway();
        else if (Panel<CtrlUI_WeaponInfo>().Slots[Array.IndexOf(gunKeys, wanted)].WeaponIndex != Player?.m_WeaponsManger?.activeWeaponIndex) Tap(wanted);
    }

    /// <summary>A tap on what is in hand puts it away.</summary>
    void PutAway()
    {
        if (Panel<CtrlUI_QuickItemBox>().IsThrowableInHand) Tap(EBinding.Throwable);
        else tapper.Tap(Panel<CtrlUI_WeaponInfo>().Slots.FirstOrDefault(static slot => slot.isOn)?.inActive);
    }

    void TakeThrowable()
    {
        var box = Panel<CtrlUI_QuickItemBox>();
        if (!box.IsThrowableInHand || !box.ChooseNextGrenade()) Tap(EBinding.Throwable);
    }

    void PickUp()
    {
        if (Loot.OfferedRows > 0) Loot.PickAtCursor();
        else if (!tapper.Tap(Find("BoxBtn"))) tapper.Tap(Find("NearBtn"));
    }

    /// <param name="step">1 when the wheel is turned toward the player, else −1.</param>
    void Scroll(CharacterActor actor, int step)
    {
        if (actor.IsAim) Panel<CtrlUI_MirrorInfo>().ChooseNext(-step);
        else if (Loot is { OfferedRows: > 0, Cursor.HasChoice: true }) Loot.MoveCursor(step);
        else if (Time.Now >= nextWeaponScroll) TakeNextGun(step);
    }

    void TakeNextGun(int step)
    {
        nextWeaponScroll = Time.Now + WeaponScrollSeconds;
        var guns = Panel<CtrlUI_WeaponInfo>().Slots.Where(static slot => slot.WeaponIndex >= 0).ToList();
        if (guns.Count == 0) return;
        var inHand = guns.FindIndex(static slot => slot.isOn);
        var next = inHand < 0 ? 0 : (inHand + step + guns.Count) % guns.Count;
        if (next != inHand) tapper.Tap(guns[next].inActive);
    }
}
