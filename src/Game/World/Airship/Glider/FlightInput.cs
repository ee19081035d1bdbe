using System.Numerics;

namespace Tavrin.World;

/// <summary>Where the local player's flight reports what he does, and what his glider is to show of it.</summary>
public sealed record FlightInput(
    Action<float, float> OnJoystickMove,
    Action<Vector3> OnCameraEulerAngleChanged,
    Action<ParachutingAerocraft.FireState> OnFireStateChanged,
    Action<bool> OnDoKill,
    Action<Vector3, Vector3> OnDoLocalRotate);
