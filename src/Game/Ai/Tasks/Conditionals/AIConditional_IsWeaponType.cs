/*
 * Compares the type of a shared weapon with the wanted one. Without a weapon the type is null, so
 * it fails.
 */
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class AIConditional_IsWeaponType : ConditionalTask
{
    public SharedWeaponController weaponController = new();
    public SharedWeaponType weaponType = new();

    protected override bool Holds() => weaponController.Value?.weaponType == weaponType.Value;
}
