/*
 * Times the use of the item in drug, which must be set before entry, with the item's ReduceRate as
 * his speed rate meanwhile. The timer ends in Finish; onExitState then resets the rate, and either
 * has Consume apply the effects or reports a use cut short.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Using medicine, food or an egg. Only a use that runs to its end has an effect, and costs the item.</summary>
public sealed class ServerSubStateUseItem : ServerTimedSubState
{
    public const int BananaPeelId = 10403001;

    public Item? drug;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        if (drug?.Drug is not { } item) return;
        var kind = (BattleItemType)item.Type;
        TellBuffs(kind, inUse: true, finished: false);
        charCore.CharDataOwner.SetSpeedRate(item.ReduceRate);
        After(item.UseSeconds(charCore.CharDataOwner), Finish);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        charCore.CharDataOwner.SetSpeedRate(0);
        // A use that ran to its end still counts as cut short if the item has left the bag
        // meanwhile.
        if (SubStateIsSuccess && drug?.Drug is { } item && charCore.CharDataOwner.GetBagData(drug.NetId) != null) Consume(drug.NetId, item);
        else TellBuffs(BattleItemType.Drug, inUse: false, finished: true);
    }

    public override void onCharacterDisconnect() => Cancel();

    void Consume(uint itemNetId, DrugController item)
    {
        if (item.BuffId != 0) charCore.Buffer.ServerDoAddBuffer(item.BuffId);
        TellBuffs((BattleItemType)item.Type, inUse: true, finished: true);
        charCore.SyncNetComp.UsedItem(itemNetId, -1);
        if (item._DrugType == DrugType.FlyEgg) charCore.GetNetComponent<MountInteraction>()?.Mount(item.ConfigId);
        else if (item.ConfigId == DrugController.BananaId) charCore.SyncNetComp.GenerateSelfItem(BananaPeelId, 1);
    }

    /// <summary>
    /// Listeners tell the moments by the two flags: true and false at the start, both true when
    /// consumed, false and true when cut short.
    /// </summary>
    void TellBuffs(BattleItemType kind, bool inUse, bool finished) =>
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_ITEM, charCore.NetId, kind, inUse, finished);
}
