/*
 * Shows one gun slot of the bag screen and answers which of its parts lies under the pointer.
 * Render redraws the whole card from the WeaponInfo given at construction, while the rounds, the
 * in-hand mark and the part lights can each be refreshed alone. The weapon tables give the name,
 * the picture, the ammunition and the slots that the gun has; BagModel gives the spare rounds, the
 * gun in hand and the rows for tips.
 */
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
    readonly SceneObject _WeaponBg = card.Node("Empty"), _WeaponHoldObj = card.Node("Box/InHand");
    readonly Text _WeaponName = card.Node<Text>("Box/Name");
    readonly Text _WeaponBulletDesc = card.Node<Text>("Box/AmmoName"), _WeaponBulletNum = card.Node<Text>("Box/Rounds");
    readonly Image picture = card.Node<Image>("Box/Model/Image"), _WeaponBulletImg = card.Node<Image>("Box/AmmoIcon");

    public WeaponInfo Gun => gun;
    public UiRect Box { get; } = card.Node("Box").Rect!;

    public PartSlot[] Parts { get; } =
    [
        new(card.Node("Box/Parts/Mirror"), WeaponPartType.Scope),
        new(card.Node("Box/Parts/Muzzle"), WeaponPartType.Muzzle),
        new(card.Node("Box/Parts/Grip"), WeaponPartType.Wrap),
        new(card.Node("Box/Parts/Clip"), WeaponPartType.Magazine),
        new(card.Node("Box/Parts/Butt"), WeaponPartType.Stock),
        new(card.Node("Box/Parts/Unique"), WeaponPartType.Unique),
    ];

    static BagModel Bag => BagModel.Instance;

    bool IsSidearm => point == WeaponPoinType.ASSISTANT;

    public BagInfo GunRow() => Bag.SwitchWeaponWeaponInfo(gun, point);

    public BagInfo RowOf(PartSlot part) => Bag.GetPartRow(gun, point, part.Type);

    /// <summary>
    /// A slot that this gun lacks is inactive and is passed over, so the result is null there as
    /// well as outside the slots.
    /// </summary>
    public PartSlot? PartAt(Vector2 pixel) => Array.Find(Parts, part => part.Rect.SceneObject.Active && part.Rect.ContainsScreenPoint(pixel));

    public void Render()
    {
        _WeaponBg.Active = gun.weaponID == 0;
        Box.SceneObject.Active = gun.weaponID != 0;
        // An empty slot stops here; the old texts stay in the box, which is hidden by now.
        if (!Configs.Weapon.TryGetValue(gun.weaponID, out var row)) return;

        _WeaponName.Value = ItemConfigUtils.DisplayName(row.NameKey, row.Name);
        UpdateWeaponBulletNumTxt();
        picture.Show(HudPictures.Item(row.ShowIcon), atNativeSize: true);
        ShowWhetherInHand();

        // Slots are listed under the origin weapon's id, not the gun's own. Without an entry slots
        // is null, and the loop below then hides each part slot.
        var slots = Configs.Weapon_Slot.GetValueOrDefault(BattleHelper.GetOriginWeapon(gun.weaponID));
        foreach (var part in Parts) part.Render(slots != null && _GetWeaponSlotPos(slots, part.Type), gun.GetPart(part.Type).Id);
        if (slots == null || !Configs.Battle_Bag.TryGetValue(slots.AmmoID, out var ammo)) return;
        _WeaponBulletImg.Show(HudPictures.Item(ammo.Icon));
        _WeaponBulletDesc.Value = ItemConfigUtils.DisplayName(ammo.NameKey, ammo.Name);
    }

    /// <summary>The model does not tell when a gun that was just picked up arrives in the hand.</summary>
    public void ShowWhetherInHand() => _WeaponHoldObj.Active = !IsSidearm && Bag.IsActiveWeapon(gun.weaponNetID);

    /// <summary>
    /// Each pass writes the light of each slot, on or off, so a pass with item 0, which stands for
    /// no item, serves to clear them.
    /// </summary>
    public void _ResetDragBeginHight() => _CheckDragBeginHight(itemId: 0);

    /// <summary>Lights the slot that a dragged part would go into.</summary>
    public void _CheckDragBeginHight(int itemId)
    {
        var type = ItemConfigUtils.GetWeaponPartType(Configs.Battle_Bag.GetValueOrDefault(itemId)?.Type ?? 0);
        // The type picks the slot and the bag decides whether this gun takes the item; as each
        // slot has its own type, at most one is lit.
        foreach (var part in Parts) part.IsLit = part.Type == type && Bag.CheckSlotUseBooById(itemId, gun);
    }

    /// <summary>
    /// The count comes from the local character's weapon with the same net id. If the character,
    /// its weapons or that gun is missing, the model's bulletNum stands in.
    /// </summary>
    public void UpdateWeaponBulletNumTxt()
    {
        // The server does not send every shot, so the model's count lags behind the gun's.
        var loaded = CharacterManager.GetLocalCharacter()?.Actor.m_WeaponsManger?.GetWeaponByNetId(gun.weaponNetID)?.CurAmmo ?? gun.bulletNum;
        var spare = Bag.GetWeaponBulletNum(gun);
        _WeaponBulletNum.Value = BagRules.IsUnlimited(spare) ? $"{loaded}/∞" : $"{loaded}/{spare}";
    }

    /// <summary>
    /// For the list columns a null list, an empty one and one that starts with 0 all mean no slot;
    /// Stock and Unique are single ids, with 0 for none. A sidearm shows neither grip nor stock,
    /// whatever its table says.
    /// </summary>
    bool _GetWeaponSlotPos(Configs.Weapon_SlotItem slots, WeaponPartType type) => type switch
    {
        WeaponPartType.Scope => slots.Scope is [not 0, ..],
        WeaponPartType.Muzzle => slots.Muzzle is [not 0, ..],
        WeaponPartType.Wrap => !IsSidearm && slots.Foregrip is [not 0, ..],
        WeaponPartType.Magazine => slots.Magazine is [not 0, ..],
        WeaponPartType.Stock => !IsSidearm && slots.Stock != 0,
        _ => slots.Unique != 0,
    };
}
