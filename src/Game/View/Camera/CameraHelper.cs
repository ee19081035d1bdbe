using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>Finds the battle's camera for those who draw by themselves.</summary>
public static class CameraHelper
{
    static Camera? fpCam;

    static CameraHelper() => Statics.OnReset(() => fpCam = null);

    /// <summary>The battle's camera; without one, the camera that is drawing.</summary>
    public static Camera? GetCurrentCamera()
    {
        if (fpCam.IsAlive()) return fpCam;
        for (var i = 0; i < Camera.Running.Count; i++)
            if (Camera.Running[i].Name == "FpCamera") return fpCam = Camera.Running[i];
        return Camera.Current;
    }
}
