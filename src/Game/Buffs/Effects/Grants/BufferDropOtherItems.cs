using Tavrin.Battle;
using Tavrin.World;

namespace Tavrin.Buffs;

/// <summary>Adds goods to the boxes of value1 as he breaks them; value2 says how many for the battle, and how many for home.</summary>
public sealed class BufferDropOtherItems : BufferEffectBase
{
    List<int> boxIds = [];

    public override void OnAdd() => boxIds = BuffValues.Wholes(value1);

    public override void OnAlwaysBeginExecute(List<object>? args)
    {
        if (args is not [_, uint boxNetId, int boxId, ..] || !boxIds.Contains(boxId)) return;
        BattleHelper.GetNetWorkIdentityComp<SceneBox>(boxNetId)?.AddBuffReward(
        [
            .. SurvivalGoodsConfigCache.Instace.RandomGoodsIdByTmmBuffWeigth(BuffValues.Whole(Values2, 0)),
            .. BoxConfigCache.Instance.CreateOutOfBattleGoodsByTmmBuffWeight(BuffValues.Whole(Values2, 1)),
        ]);
    }
}
