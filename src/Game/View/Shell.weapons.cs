using Tavrin.Engine;

namespace Tavrin.View;

// Shell: what the weapons ask of the camera. Delete this file when the real class comes.
public sealed class CameraController : Component
{
    public Camera? m_FpCamera { get; set; }
    public uint WeaponCallOnFire() => 0;
    public void WeaponCallOnFireEnd() { }
    public void SetAutoFireOver(bool isBool, float rateYaw, float ratePitch, float recoverSpeed) { }
}
