using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>One hit, on the server.</summary>
/// <param name="WeaponId">The weapon or grenade; 0 for none.</param>
/// <param name="AttackerNetId">The character whose work it is, also through a drum; 0 for nobody's.</param>
/// <param name="HitInfo">Where a bullet struck, or a drum burst.</param>
/// <param name="DamageRate">What a gun or melee hit is multiplied by in the end.</param>
/// <param name="ResultDamageVal">The damage, where its cause has worked it out already.</param>
public record struct DamageData(
    int WeaponId,
    uint AttackerNetId,
    RayHit HitInfo,
    float DamageRate,
    DamagePart Part,
    BattleDamageType DamageType,
    float ResultDamageVal);
