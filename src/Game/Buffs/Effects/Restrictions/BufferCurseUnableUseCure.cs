using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He may not use the listed types of Battle_Bag. Bans are not counted: the first to end lifts it.</summary>
public sealed class BufferCurseUnableUseCure : LastingEffect
{
    List<BattleItemType> bTypes = [];

    public override void OnAdd() => bTypes = BuffValues.Wholes(value1).ConvertAll(static type => (BattleItemType)type);

    protected override void Apply(int sign)
    {
        foreach (var type in bTypes) Data.ChangeItemUseList(type, add: sign > 0);
        Core.SyncNetComp.StopForbiddenUse();
    }
}
