using System.Numerics;

namespace Tavrin.Combat;

/// <summary>What the clients are told about a hit, to show it.</summary>
public readonly record struct ClientDamageData(
    int WeaponId,
    uint AttackerNetId,
    Vector3 HitPoint,
    Vector3 HitNormal,
    DamagePart Part,
    BattleDamageType DamageType,
    float ResultDamageVal)
{
    public static ClientDamageData CopyFromDamageData(DamageData data) =>
        new(data.WeaponId, data.AttackerNetId, data.HitInfo.Point, data.HitInfo.Normal, data.Part, data.DamageType, data.ResultDamageVal);
}
