using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>Anything that can be hurt.</summary>
public interface IDamageable
{
    int MaxHealth { get; }

    int CurrentHealth { get; }

    Transform GetTransform();

    /// <summary>On the server only.</summary>
    void TakeDamage(DamageData data);
}
