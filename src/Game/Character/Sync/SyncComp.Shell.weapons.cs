using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

// Shell: blasts do not hurt a player yet.
public sealed partial class SyncComp : IDamageable
{
    public int MaxHealth => 0;
    public int CurrentHealth => 0;
    public Transform GetTransform() => Transform;
    public void TakeDamage(DamageData data) { }
}
