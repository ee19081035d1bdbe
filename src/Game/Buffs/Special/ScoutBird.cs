/*
 * Hangs the bird on an axis object under its master, then each frame turns it round him and points
 * it along its path.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Skills;

namespace Tavrin.Buffs;

/// <summary>Client: the bird that circles high above a scout.</summary>
public sealed class ScoutBird : SummonBase
{
    const string AxisName = "birdRoot";
    static readonly Vector3 StartOffset = new(-30, 50, 0);

    /// <summary>Degrees a second.</summary>
    public float Speed = 50;

    Transform? axis;

    protected override void SetMaster()
    {
        if (!Master.IsAlive()) return;
        axis = Master.SceneObject.Find(AxisName)?.Transform;
        // An axis left by an earlier bird is found by name and used again.
        if (axis == null)
        {
            axis = new SceneObject(AxisName).Transform;
            axis.SetParent(Master);
            axis.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        }
        Transform.SetParent(axis);
        Transform.LocalPosition = StartOffset;
    }

    protected override void OnFrame()
    {
        if (!Master.IsAlive() || !axis.IsAlive()) return;
        // The circle must not swing round with the scout.
        axis.Rotation = Quaternion.Identity;
        Transform.RotateAround(Master.Position, Vector3.UnitY, Speed * Time.Delta);
        // The cross product drops the height, so the bird looks level: with outward along +X it
        // faces −Z, the way a positive turn about Y carries it.
        var outward = Vector3.Normalize(Transform.Position - Master.Position);
        Transform.LookAt(Transform.Position - Vector3.Cross(outward, Vector3.UnitY));
    }
}
