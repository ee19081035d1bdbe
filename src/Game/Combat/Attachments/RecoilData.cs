using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>A recoil pattern as a designer records it. The game plays those of the table <c>Weapon_RecoilTemplete</c>.</summary>
[Saved]
public sealed class RecoilData : Asset
{
    public string GunName = "AK47";
    public List<Vector2> recoilList = [];
    public string Yaw_params = "";
    public string Pitch_params = "";
}
