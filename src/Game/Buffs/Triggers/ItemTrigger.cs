using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>A trigger whose arguments are codes of items, or a 0 by itself for all.</summary>
public abstract class ItemTrigger : BufferTriggerBase
{
    /// <summary>Null for all.</summary>
    List<BattleItemType>? iTypes;

    public override void OnCreate() => iTypes = triggerArgs is ["0"] ? null : BuffValues.Items(triggerArgs);

    protected bool Matches(BattleItemType type) => iTypes?.Contains(type) ?? true;
}
