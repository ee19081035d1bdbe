/*
 * Picks the log sentence for a finished drag from its action, refined by area, origin or item type
 * where one action covers several cases. The arms are tried from the top, so each narrow case
 * stands above the catch-all of its action; moved below it, the narrow case could not be reached.
 * The drag itself is not carried out here.
 */
using Tavrin.Config;
using static Tavrin.Ui.BagDragCheckType;

namespace Tavrin.Ui;

/// <summary>What the log says of the end of a drag.</summary>
static class DropLog
{
    /// <summary>Null when it asks for nothing.</summary>
    public static string? Line(EDropAction action, BagDragCheckType origin, EDropArea area, ItemType type) => (action, area) switch
    {
        (EDropAction.Abandon, EDropArea.Abandon) => "拖动到丢弃位置，丢弃物品",
        (EDropAction.Abandon, EDropArea.NearList) => "其他区域，拖拽到附近列表，全部丢弃",
        (EDropAction.Abandon, _) => "武器区域，拖拽武器到背包列表，武器丢弃",
        (EDropAction.PickUp, EDropArea.BagList) => "附近列表，拖拽到背包列表，拾取物品",
        (EDropAction.PickUp, _) when type == ItemType.Shrup => "附近区域，拖拽特殊道具到武器区域，拾取特殊道具",
        (EDropAction.PickUp, _) => "拖拽物品到武器区域，头盔，护甲，背包，能力，消耗品，等直接拾取",
        (EDropAction.WearSpecial, _) => "背包区域，拖拽特殊道具到武器区域，装备特殊道具",
        (EDropAction.TakeOff, _) when origin == SPECIAL => "武器区域，拖拽特殊道具到背包列表，卸下",
        (EDropAction.TakeOff, _) => "武器区域，拖拽配件到背包列表，配件卸下",
        (EDropAction.TakeMelee, _) => "拖拽近战武器，抛掷武器到武器区域，直接装备",
        (EDropAction.TakeGun, EDropArea.AssistantGun) => $"拖拽武器，{CardName(area)}，穿戴武器",
        (EDropAction.TakeGun, _) => $"拖拽武器，{CardName(area)}，穿戴或者互换武器",
        (EDropAction.FitPart, _) when origin is NearScroll or BagScroll => $"拖拽配件，{CardName(area)}，穿戴或替换配件",
        (EDropAction.FitPart, _) => $"拖拽配件，{CardName(area)}，配件互换",
        _ => null,
    };

    /// <summary>
    /// Asked only for TakeGun and FitPart, which DropRules.Resolve gives only over a gun card, so
    /// the last arm stands for AssistantGun.
    /// </summary>
    static string CardName(EDropArea area) => area switch
    {
        EDropArea.MainGun => "主武器区域",
        EDropArea.ReserveGun => "后备主武器区域",
        _ => "副武器区域",
    };
}
