using System.Numerics;

namespace Tavrin.World;

/// <summary>Where the local player's flight reports what he does, and what his glider is to show of it.</summary>
/// <param name="OnJoystickMove">Takes the stick to the right and ahead, and gives how far to the right the glider turns for it.</param>
public sealed record FlightInput(
    Func<float, float, float> OnJoystickMove,
    Action<Vector3> OnCameraEulerAngleChanged,
    Action<ParachutingAerocraft.FireState> OnFireStateChanged,
    Action<bool> OnDoKill,
    Action<Vector3, Vector3> OnDoLocalRotate);
