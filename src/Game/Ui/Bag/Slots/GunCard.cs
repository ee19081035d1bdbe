using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A gun on the bag screen: its picture, its rounds and its parts.</summary>
sealed class GunCard(SceneObject card, WeaponInfo gun, WeaponPoinType point)
{
    readonly SceneObject empty = card.Node("Empty"), inHand = card.Node("Box/InHand");
    readonly Text name = card.Node<Text>("Box/Name"), ammoName = card.Node<Text>("Box/AmmoName"), rounds = card.Node<Text>("Box/Rounds");
    readonly Image picture = card.Node<Image>("Box/Model/Image"), ammoIcon = card.Node<Image>("Box/AmmoIcon");

    public WeaponInfo Gun => gun;
    public UiRect Box { get; } = card.Node("Box").Rect!;

    public PartSlot[] Parts { get; } =
    [
        new(card.Node("Box/Parts/Mirror"), WeaponPartType.Scope, BagWeaponDragType.Mirror),
        new(card.Node("Box/Parts/Muzzle"), WeaponPartType.Muzzle, BagWeaponDragType.Muzzle),
        new(card.Node("Box/Parts/Grip"), WeaponPartType.Wrap, BagWeaponDragType.Grip),
        new(card.Node("Box/Parts/Clip"), WeaponPartType.Magazine, BagWeaponDragType.Clip),
        new(card.Node("Box/Parts/Butt"), WeaponPartType.Stock, BagWeaponDragType.Butt),
        new(card.Node("Box/Parts/Unique"), WeaponPartType.Unique, BagWeaponDragType.Unique),
    ];

    static BagModel Bag => BagModel.Instance;

    bool IsSidearm => point == WeaponPoinType.ASSISTANT;

    public BagInfo GunRow() => Bag.SwitchWeaponWeaponInfo(gun, point);

    public BagInfo RowOf(PartSlot part) => Bag.GetPartRow(gun, point, part.Type);

    public PartSlot? PartAt(Vector2 pixel) => Array.Find(Parts, part => part.Rect.SceneObject.Active && part.Rect.ContainsScreenPoint(pixel));

    public void Render()
    {
        empty.Active = gun.weaponID == 0;
        Box.SceneObject.Active = gun.weaponID != 0;
        if (!Configs.Weapon.TryGetValue(gun.weaponID, out var row)) return;

        name.Value = ItemConfigUtils.DisplayName(row.NameKey, row.Name);
        UpdateWeaponBulletNumTxt(rounds, gun);
        picture.Show(HudPictures.Item(row.ShowIcon), atNativeSize: true);
        ShowWhetherInHand();

        var slots = Configs.Weapon_Slot.GetValueOrDefault(BattleHelper.GetOriginWeapon(gun.weaponID));
        foreach (var part in Parts) part.Render(slots != null && HasSlot(slots, part.Type), gun.GetPart(part.Type).Id);
        if (slots == null || !Configs.Battle_Bag.TryGetValue(slots.AmmoID, out var ammo)) return;
        ammoIcon.Show(HudPictures.Item(ammo.Icon));
        ammoName.Value = ItemConfigUtils.DisplayName(ammo.NameKey, ammo.Name);
    }

    /// <summary>The model does not tell when a gun that was just picked up arrives in the hand.</summary>
    public void ShowWhetherInHand() => inHand.Active = !IsSidearm && Bag.IsActiveWeapon(gun.weaponNetID);

    /// <summary>Lights the slot that a dragged part would go into; <c>None</c> puts the lights out.</summary>
    public void Invite(BagWeaponDragType kind, int partId)
    {
        foreach (var part in Parts) part.IsLit = part.Kind == kind && Bag.CheckSlotUseBooById(partId, gun);
    }

    static void UpdateWeaponBulletNumTxt(Text text, WeaponInfo info)
    {
        // The server does not send every shot, so the model's count lags behind the gun's.
        var loaded = CharacterManager.GetLocalCharacter()?.Actor.m_WeaponsManger?.GetWeaponByNetId(info.weaponNetID)?.CurAmmo ?? info.bulletNum;
        var spare = Bag.GetWeaponBulletNum(info);
        text.Value = BagRules.IsUnlimited(spare) ? $"{loaded}/∞" : $"{loaded}/{spare}";
    }

    bool HasSlot(Configs.Weapon_SlotItem slots, WeaponPartType type) => type switch
    {
        WeaponPartType.Scope => slots.Scope is [not 0, ..],
        WeaponPartType.Muzzle => slots.Muzzle is [not 0, ..],
        WeaponPartType.Wrap => !IsSidearm && slots.Foregrip is [not 0, ..],
        WeaponPartType.Magazine => slots.Magazine is [not 0, ..],
        WeaponPartType.Stock => !IsSidearm && slots.Stock != 0,
        _ => slots.Unique != 0,
    };
}
