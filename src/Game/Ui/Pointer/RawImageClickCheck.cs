using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Finds what a player taps in a picture that shows a 3D scene, and tells its name.</summary>
public sealed class RawImageClickCheck : Component
{
    /// <summary>The last tap in the own rectangle, and in the picture from (0, 0) to (1, 1).</summary>
    public Vector2 ClickPosInRawImg, TempPos;
    public Camera? PreviewCamera;
    public RawImage? PreviewImage;
    public Vector3 MousePos;
    public Action<string>? onClickAction;
    /// <summary>The place in the picture that <see cref="Test"/> looks at.</summary>
    public Vector2 TestPos;

    /// <summary>Sets the camera whose picture is shown. Before that, taps do nothing.</summary>
    public void SetPreviewCamera(Camera camera) => PreviewCamera = camera;

    public void SetOnClickAction(Action<string> action) => onClickAction = action;

    public void DoClickAtion(string name) => onClickAction?.Invoke(name);

    /// <summary>Writes what the camera sees at <see cref="TestPos"/>.</summary>
    public void Test()
    {
        if (FindObject(TestPos) is { } name) Log.logError(name);
    }

    protected override void OnCreated() => PreviewImage = SceneObject.Find("RawImage")?.Get<RawImage>();

    protected override void OnFrame()
    {
        if (!PreviewCamera.IsAlive() || !PreviewImage.IsAlive() || SceneObject.Rect is not { } rect) return;
        // The mouse, or the first finger.
        if (Input.Pointers is not [{ WasPressed: true } pointer, ..]) return;
        MousePos = new(pointer.Position, 0);
        if (!rect.ScreenToLocal(pointer.Position, out ClickPosInRawImg, UiCamera.Current)) return;
        var picture = PreviewImage.Rect;
        TempPos = (ClickPosInRawImg - picture.LocalPosition.AsVector2()) / (picture.LocalScale.AsVector2() * picture.Size);
        if (FindObject(TempPos) is { } name) DoClickAtion(name);
    }

    protected override void ForgetListeners() => onClickAction = null;

    string? FindObject(Vector2 place)
    {
        if (!PreviewCamera.IsAlive()) return null;
        var from = PreviewCamera.ViewportToWorld(new(place, PreviewCamera.Near));
        var way = Maths.Normalize(PreviewCamera.ViewportToWorld(new(place, PreviewCamera.Near + 1)) - from);
        return Physics.Raycast(from, way, out var hit) ? hit.Collider.SceneObject.Name : null;
    }
}
