/*
 * Holds when the bot's weapons manager has an active weapon; without a manager it fails.
 */
namespace Tavrin.Ai;

public sealed class AIConditional_HasActiveWeapon : AIConditionalBase
{
    protected override bool Holds() => actor.m_WeaponsManger?.GetActiveWeapon() != null;
}
