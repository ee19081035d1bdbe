using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Makes the camera beside it the one of the UI: at the world's origin, orthographic, a canvas unit to a world
/// unit, so that its conversions between world and screen fit the widgets. The window draws the UI by itself.
/// </summary>
public sealed class UiCamera : Component
{
    static readonly List<Camera> made = [];

    static UiCamera() => Statics.OnReset(made.Clear);

    /// <summary>The latest one. Pointer events carry it. Null when no scene has one.</summary>
    public static Camera? Current => made.Count > 0 ? made[^1] : null;

    protected internal override void OnCreated()
    {
        var camera = SceneObject.GetOrAdd<Camera>();
        made.Add(camera);
        SceneObject.Tag = ETag.UICamera;
        Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        camera.IsOrthographic = true;
        (camera.Near, camera.Far) = (-2000, 2000);
        (camera.Clear, camera.CullingMask) = (EClear.Nothing, 0);
        Fit();
    }

    protected internal override void OnDestroyed() => made.RemoveAll(c => c.SceneObject == SceneObject);

    /// <summary>Follows the size of the window.</summary>
    internal static void Fit()
    {
        if (Current is { } camera) camera.OrthographicSize = Canvas.Size.Y / 2;
    }
}
