/*
 * Draws one worn piece from the WeaponInfo it was built with, so a change in that object shows
 * only after the next Render. The same icon is drawn twice, and the fill of the upper one shows
 * what durability is left.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A worn piece on the bag screen. Its picture drains with its durability.</summary>
sealed class GearSlot(SceneObject slot, WeaponInfo piece, WeaponPoinType point)
{
    const float Unbreakable = -1;

    readonly SceneObject empty = slot.Node("Empty");
    readonly Image _BgImg = slot.Node<Image>("Ground"), _SliderImg = slot.Node<Image>("Filled");
    readonly Text _Value = slot.Node<Text>("Value");

    public UiRect Rect => slot.Rect!;

    public BagInfo Row() => BagModel.Instance.SwitchWeaponWeaponInfo(piece, point);

    public void Render()
    {
        empty.Active = piece.weaponID == 0;
        _BgImg.SceneObject.Active = _SliderImg.SceneObject.Active = _Value.SceneObject.Active = piece.weaponID != 0;
        if (!Configs.Battle_Bag.TryGetValue(piece.weaponID, out var row)) return;
        _BgImg.Show(HudPictures.Item(row.Icon));
        _SliderImg.Show(HudPictures.Item(row.Icon));
        // The pack shows no durability, so its fill and value are left alone.
        if (point == WeaponPoinType.BAG) return;

        var lastsForever = piece.durability == Unbreakable;
        // 30 left of 120 fills a quarter. A table value of 0 or less counts as full, which also
        // keeps it out of the division.
        _SliderImg.Fill = lastsForever || row.Durability <= 0 ? 1 : piece.durability / row.Durability;
        _Value.Value = lastsForever ? "∞" : $"{(int)piece.durability}";
    }
}
