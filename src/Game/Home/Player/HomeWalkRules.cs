using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>How fast one walks at home, and which slots are in sight.</summary>
public static class HomeWalkRules
{
    public const float RunSpeed = 5, WalkSpeed = 2;

    const float FlankDegrees = 10;
    const float EyeMetres = 1;

    /// <param name="degreesFromRight">The angle between the walk and the body's right.</param>
    /// <param name="ahead">The walk's share along the body's forward axis.</param>
    public static EMoveDir Direction(float degreesFromRight, float ahead) => degreesFromRight switch
    {
        >= 180 - FlankDegrees => EMoveDir.FlankLeft,
        <= FlankDegrees => EMoveDir.FlankRight,
        _ => ahead > 0 ? EMoveDir.Forward : EMoveDir.Back,
    };

    public static float Speed(EMoveDir direction) => direction == EMoveDir.Forward ? RunSpeed : WalkSpeed;

    /// <summary>No wall stands between a player and a slot. Furniture hides nothing.</summary>
    public static bool IsInSight(Vector3 player, Vector3 slot) => !Physics.LineTest(player + Vector3.UnitY * EyeMetres, slot, LayerHelper.GetDefaultMask());
}
