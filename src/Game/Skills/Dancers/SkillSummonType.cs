namespace Tavrin.Skills;

/// <summary>What is summoned. Only equipment does anything.</summary>
public enum SkillSummonType
{
    RETINUE = 1,
    MONSTER = 2,
    EQUIP_ITEM = 3,
    BUFF = 4,
}
