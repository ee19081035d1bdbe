/*
 * Shows the melee weapon handed to each Render, or the empty ground when its id is 0; it keeps no
 * weapon of its own, unlike a gun card.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The melee weapon on the bag screen.</summary>
sealed class MeleeCard(SceneObject card)
{
    readonly SceneObject _NearWeaponBg = card.Node("Empty");
    readonly Image _NearWeaponIcon = card.Node<Image>("Box/Image");
    readonly Text name = card.Node<Text>("Box/Name");

    public UiRect _NearWeaponBoxTRF { get; } = card.Node("Box").Rect!;

    public void Render(WeaponInfo weapon)
    {
        _NearWeaponBg.Active = weapon.weaponID == 0;
        _NearWeaponBoxTRF.SceneObject.Active = weapon.weaponID != 0;
        // An id without a row leaves the name and picture of the last weapon in place.
        if (!Configs.MeleeWeapon.TryGetValue(weapon.weaponID, out var row)) return;
        name.Value = ItemConfigUtils.GetItemConfigDisplayName(weapon.weaponID) ?? "";
        _NearWeaponIcon.Show(HudPictures.Item(row.ShowIcon), atNativeSize: true);
    }
}
