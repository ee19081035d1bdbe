namespace Tavrin.Character;

/// <summary>What shakes an object.</summary>
public enum ShakeType
{
    /// <summary>An explosion nearby.</summary>
    CameraBoom = 0,
    CameraSlip = 1,
    BananaPeel = 2,
}
