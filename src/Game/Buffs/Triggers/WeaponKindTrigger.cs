using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>A trigger whose arguments are codes of weapons.</summary>
public abstract class WeaponKindTrigger : BufferTriggerBase
{
    /// <summary>Null for all.</summary>
    List<WeaponType>? wTypeList;

    /// <summary>A 0 by itself stands for every weapon.</summary>
    protected virtual bool TakesAll => true;

    public override void OnCreate() => wTypeList = TakesAll && triggerArgs is ["0"] ? null : BuffValues.Weapons(triggerArgs);

    protected bool Matches(WeaponType type) => wTypeList?.Contains(type) ?? true;
}
