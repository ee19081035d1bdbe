using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

// Shell: pushes nobody.
/// <summary>Pushes a character away from a blast.</summary>
public sealed class MotionBlast : Motion
{
    public CharacterController? ActorController;
    /// <summary>All pushes have died out.</summary>
    public Action? onFinishHandler;
    /// <summary>Each step that touches the ground.</summary>
    public Action? onGroundHandler;

    public void AddForce(Vector3 push) { }
}
