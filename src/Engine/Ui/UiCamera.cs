using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Makes the camera beside it the one of the UI: at the world's origin, orthographic, a canvas unit to a world
/// unit, so that its conversions between world and screen fit the widgets. The window draws the UI by itself.
/// </summary>
public sealed class UiCamera : Component
{
    static Camera? current;

    static UiCamera() => Statics.OnReset(() => current = null);

    /// <summary>Pointer events carry it. Null when no scene has one.</summary>
    public static Camera? Current => current.IsAlive() ? current : null;

    protected internal override void OnCreated()
    {
        current = SceneObject.GetOrAdd<Camera>();
        SceneObject.Tag = ETag.UICamera;
        Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        current.IsOrthographic = true;
        (current.Near, current.Far) = (-2000, 2000);
        (current.Clear, current.CullingMask) = (EClear.Nothing, 0);
        Fit();
    }

    /// <summary>Follows the size of the window.</summary>
    internal static void Fit()
    {
        if (Current is { } camera) camera.OrthographicSize = Canvas.Size.Y / 2;
    }
}
