using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>Adds the percentage of value2 to a rate of each class of weapons in value1.</summary>
public abstract class WeaponRateEffect : LastingEffect
{
    List<WeaponType> wTypeList = [];
    float changeVal;

    public override void OnAdd()
    {
        wTypeList = BuffValues.Weapons(value1);
        changeVal = BuffValues.Share(value2);
    }

    protected abstract void Change(WeaponType type, float share);

    protected sealed override void Apply(int sign)
    {
        if (changeVal == 0) return;
        foreach (var type in wTypeList) Change(type, sign * changeVal);
    }
}
