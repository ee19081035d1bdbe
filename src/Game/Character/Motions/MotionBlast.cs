using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Throws a character back from a blast, through its controller, until it has landed and slid to a stop.</summary>
public sealed class MotionBlast : Motion
{
    /// <summary>In metres a second squared.</summary>
    const float airFriction = 5;
    const float groundFriction = 25;
    const float gravity = 20;

    public CharacterController? ActorController;
    /// <summary>All pushes have died out.</summary>
    public Action? onFinishHandler;
    /// <summary>Each step that touches the ground.</summary>
    public Action? onGroundHandler;

    readonly List<BlastForce> allBlastForces = [];

    /// <summary>Adds a push, in metres a second. It takes over what the earlier ones still had of their rise.</summary>
    public void AddForce(Vector3 push)
    {
        var speedUp = push.Y;
        foreach (var earlier in allBlastForces)
        {
            if (!earlier.Grounded) speedUp += MathF.Max(0, earlier.SpeedUp);
            earlier.Grounded = true;
        }
        var flat = push with { Y = 0 };
        allBlastForces.Add(new BlastForce { VelocityForward = Maths.Normalize(flat), SpeedXZ = flat.Length(), SpeedUp = speedUp });
    }

    protected override void OnFrame()
    {
        if (!startMotion) return;
        // All pushes wear off, but only the newest moves the body.
        var way = Vector3.Zero;
        foreach (var push in allBlastForces) way = push.Advance(Time.Delta);
        var hasLanded = ActorController is not { IsRunning: true } || (ActorController.Move(way) & ECollisionSides.Below) != 0;
        if (hasLanded)
        {
            foreach (var push in allBlastForces) push.Grounded = true;
            onGroundHandler?.Invoke();
        }

        allBlastForces.RemoveAll(static push => push is { Grounded: true, SpeedXZ: <= 0 });
        if (allBlastForces.Count > 0) return;
        Finish();
        onFinishHandler?.Invoke();
    }

    sealed class BlastForce
    {
        public Vector3 VelocityForward;
        public float SpeedXZ;
        public float SpeedUp;
        public bool Grounded;

        /// <summary>Lets it wear off for a while, and gives the way covered.</summary>
        public Vector3 Advance(float seconds)
        {
            var ahead = MovementRules.Fall(ref SpeedXZ, Grounded ? -groundFriction : -airFriction, fastestFall: 0, seconds);
            var up = Grounded ? 0 : MovementRules.Fall(ref SpeedUp, -gravity, float.MaxValue, seconds);
            return VelocityForward * ahead + Vector3.UnitY * up;
        }
    }
}
