using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Buffs;

/// <summary>Adds goods to the boxes of value1 as he breaks them; value2 says how many for the battle, and how many for home.</summary>
public sealed class BufferDropOtherItems : BufferEffectBase
{
    List<int> boxIds = [], dropsCount = [];

    public override void OnAdd()
    {
        boxIds = BuffValues.Wholes(value1);
        dropsCount = BuffValues.Wholes(Values2);
    }

    public override void OnAlwaysBeginExecute(List<object>? args)
    {
        if (args is not [_, uint boxNetId, int boxId, ..] || !boxIds.Contains(boxId)) return;
        BattleHelper.GetNetWorkIdentityComp<SceneBox>(boxNetId)?.AddBuffReward(
        [
            .. SurvivalGoodsConfigCache.Instace.RandomGoodsIdByTmmBuffWeigth(dropsCount.ElementAtOrDefault(0)),
            .. BoxConfigCache.Instance.CreateOutOfBattleGoodsByTmmBuffWeight(dropsCount.ElementAtOrDefault(1)),
        ]);
    }
}
