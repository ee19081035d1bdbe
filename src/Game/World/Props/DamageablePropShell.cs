using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

/// <summary>The base of a thing that others sort or hit as damageable, but that cannot be hurt yet.</summary>
// Shell: goes when the last class that derives from it has its own health.
public abstract class DamageablePropShell : NetWorkBehaviourBase, IDamageable
{
    public int MaxHealth => 0;

    public int CurrentHealth => 0;

    public Transform GetTransform() => Transform;

    public void TakeDamage(DamageData data) { }
}
