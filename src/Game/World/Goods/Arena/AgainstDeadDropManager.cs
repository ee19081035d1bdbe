/*
 * Reacts to player deaths on the server: the event brings the victim's id, and his high-level
 * equipment is taken off through his ItemNetComp.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>A human who dies in an arena loses every high-level item that he wears.</summary>
public sealed class AgainstDeadDropManager : NetBehaviourSingleBase
{
    public override void onServerAddListener() => EventCenter.register(Events.ON_PLAYER_DIE, OnPlayerDie);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.ON_PLAYER_DIE, OnPlayerDie);

    void OnPlayerDie(uint victim)
    {
        if (CharacterManager.GetCharacterServer(victim) is not { } player)
        {
            EngineLog.Error("OnPlayerDie is null:" + victim);
            return;
        }
        // Characters that are not real players keep what they wear.
        if (!player.CharData.IsRealPlayer) return;
        // Copied first, because taking items off may change eqpItemData while the loop runs; the
        // copy is in reverse order.
        foreach (var (slot, record) in player.CharData.eqpItemData.Reverse().ToArray())
        {
            if (!GoodsConfigUtils.CheckHighLevelGoods(record.ItemID)) continue;
            if (record.IType == ItemType.Weapon) player.ItemNetComp.UnEqpWeapon(slot);
            else player.ItemNetComp.SwitchEquipment(slot, null, needCheckToBag: false);
        }
    }
}
