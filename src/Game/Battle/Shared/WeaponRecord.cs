using System.Globalization;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>How long a gun was held, in seconds of game time.</summary>
public sealed class WeaponRecord(uint netId, int weaponId) : IComparable<WeaponRecord>
{
    public readonly uint NetId = netId;
    public readonly int WeaponId = weaponId;
    public float StartTime = (float)Time.Now;
    public float EndTime = (float)Time.Now;

    float Held => EndTime - StartTime;

    /// <summary>The shorter one comes first.</summary>
    public int CompareTo(WeaponRecord? other) => other == null ? 1 : Held.CompareTo(other.Held);

    /// <summary>Adds the time of another record.</summary>
    public void Add(WeaponRecord other) => EndTime += other.Held;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"WeaponId:{WeaponId}  Time:{Held}");
}
