using Tavrin.Engine;

namespace Tavrin.Battle;

public static partial class CommonTool
{
    /// <summary>The speed of a throw at which a grenade falls as everything does.</summary>
    public const float grenadeDefaultSpeed = 16;

    /// <summary>The gravity under which a throw at this speed flies as far as one at the default speed.</summary>
    public static float GetGravity(float speed) => GravityFactor(speed) * Physics.Gravity.Length();

    /// <summary>Adds, for one step, what <see cref="GetGravity"/> has more than the world. It takes nothing from a slow throw.</summary>
    public static void AddGravityForce(RigidBody body, float speed)
    {
        if (speed > grenadeDefaultSpeed) body.AddAcceleration((GravityFactor(speed) - 1) * Physics.Gravity);
    }

    static float GravityFactor(float speed) => speed * speed / (grenadeDefaultSpeed * grenadeDefaultSpeed);
}
