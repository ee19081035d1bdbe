using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>There are rounds in the gun itself.</summary>
public sealed class AIConditional_HasAmmo : ConditionalTask
{
    public SharedWeaponController weaponController = new();
    public int Rounds = 1;

    protected override bool Holds() => weaponController.Value?.CurAmmo >= Rounds;
}
