using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>He may not use the listed types of Battle_Bag. Bans are not counted: the first to end lifts it.</summary>
public sealed class BufferCurseUnableUseCure : LastingEffect
{
    protected override void Apply(int sign)
    {
        foreach (var type in BuffValues.Wholes(value1)) Data.ChangeItemUseList((BattleItemType)type, add: sign > 0);
    }
}
