/*
 * Checks the level distance to the attack target against a limit, and fails without a living
 * target. The limit is either worked out from the bot and its weapon, or given by the tree.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>The enemy is within the ranges of both the bot and its weapon, or within a given one.</summary>
public sealed class AIConditional_WithinRange : AIConditionalBase
{
    public SharedBool UseAttackRange = new(true);
    public SharedFloat Range = new();

    protected override bool Holds()
    {
        if (!controller.AttackTarget.IsAlive()) return false;
        // The smaller range wins: 50 for the bot and 30 for its gun give 30. A given Range leaves
        // both out.
        var range = UseAttackRange.Value ? MathF.Min(controller.GetAttackRange(), WeaponRange()) : Range.Value;
        return Maths.LevelDistance(Transform.Position, controller.AttackTarget.Transform.Position) <= range;
    }

    /// <summary>
    /// An id without a config entry reaches 0.
    /// </summary>
    static float Reach(int meleeId) => Configs.MeleeWeapon.GetValueOrDefault(meleeId)?.Dist ?? 0;

    float WeaponRange()
    {
        // Without a weapons manager the weapon sets no limit, and the minimum is the bot's own
        // range.
        if (actor.m_WeaponsManger is not { } weapons) return float.MaxValue;
        // With no weapon active, the reach is that of the RiotId entry.
        return weapons.GetActiveWeapon() switch
        {
            null => Reach(Const.RiotId),
            { weaponType: WeaponType.Melee } melee => Reach(melee.ConfigId),
            _ => controller.GetCurrentWeapon()?.WeaponData.ValidFireRange ?? 0,
        };
    }
}
