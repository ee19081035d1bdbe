using Tavrin.Combat;
using Tavrin.Items;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_WeaponInfo
{
    /// <summary>Cards that wait for their slot, the newest first.</summary>
    readonly List<SlotAnimInfo> AnimInfos = [];
    /// <summary>Attachments that only move along with their weapon: their next fitting shows no card.</summary>
    readonly HashSet<uint> m_CurrentEqpSlots = [];

    void OnRecordEquipSlots()
    {
        if (player?.m_WeaponsManger is not { } weapons) return;
        foreach (var type in new[] { CharEqpItemType.WeaponMain1, CharEqpItemType.WeaponMain2 })
        {
            if (weapons.GetWeaponBySyncType(type) is not { } weapon || weapons.m_ItemParts.GetWeaponPartsDic(weapon.NetId) is not { } parts) continue;
            foreach (var part in parts.Values) m_CurrentEqpSlots.Add(part.NetId);
        }
    }

    void OnPlaySlotAnimHandler(SlotController attachment, int index)
    {
        if (!m_CurrentEqpSlots.Remove(attachment.NetId)) AnimInfos.Insert(0, new(index, attachment.ConfigId));
    }

    void StartSlotAnimations()
    {
        for (var i = AnimInfos.Count - 1; i >= 0; i--)
        {
            var info = AnimInfos[i];
            if (GetActiveWeaponUI(info.Index) is not { Idle: true } slot) continue;
            AnimInfos.RemoveAt(i);
            // On the HUD's own component, so that it ends with the HUD and nobody else's routine does.
            mainUI.StartRoutine(AttachmentCard.Play(info.ItemId, curWeaponMgr?.GetWeaponAtSlotIndex(info.Index), slot, isNarrow: slot == assistWeapon));
        }
    }
}
