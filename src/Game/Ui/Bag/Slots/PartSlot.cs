using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The place of one part on a gun's card. While it is empty it says what goes there.</summary>
sealed class PartSlot(SceneObject slot, WeaponPartType type)
{
    readonly Image icon = slot.Node<Image>("Icon");
    readonly SceneObject caption = slot.Node("Text"), ground = slot.Node("Ground"), light = slot.Node("Hight");

    public WeaponPartType Type => type;
    public UiRect Rect => slot.Rect!;

    public bool IsLit
    {
        set => light.Active = value;
    }

    public void Render(bool gunHasIt, int partId)
    {
        slot.Active = gunHasIt;
        icon.SceneObject.Active = ground.Active = partId != 0;
        caption.Active = partId == 0;
        if (Configs.Slot_Properties.TryGetValue(partId, out var row)) icon.Show(HudPictures.Item(row.Icon));
    }
}
