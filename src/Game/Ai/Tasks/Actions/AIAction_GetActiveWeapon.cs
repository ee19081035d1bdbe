/*
 * Stores the bot's active weapon in a shared variable on start. Without a weapons manager, the
 * variable keeps its old value.
 */
namespace Tavrin.Ai;

public sealed class AIAction_GetActiveWeapon : AIActionBase
{
    public SharedWeaponController weaponController = new();

    protected override void OnStart()
    {
        base.OnStart();
        if (actor.m_WeaponsManger is { } weapons) weaponController.Value = weapons.GetActiveWeapon();
    }
}
