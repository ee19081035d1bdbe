using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The melee weapon on the bag screen.</summary>
sealed class MeleeCard(SceneObject card)
{
    readonly SceneObject empty = card.Node("Empty");
    readonly Image picture = card.Node<Image>("Box/Image");
    readonly Text name = card.Node<Text>("Box/Name");

    public UiRect Box { get; } = card.Node("Box").Rect!;

    public void Render(WeaponInfo weapon)
    {
        empty.Active = weapon.weaponID == 0;
        Box.SceneObject.Active = weapon.weaponID != 0;
        if (!Configs.MeleeWeapon.TryGetValue(weapon.weaponID, out var row)) return;
        name.Value = ItemConfigUtils.GetItemConfigDisplayName(weapon.weaponID) ?? "";
        picture.Show(HudPictures.Item(row.ShowIcon), atNativeSize: true);
    }
}
