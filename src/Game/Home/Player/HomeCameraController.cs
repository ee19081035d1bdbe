using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

/// <summary>The camera behind the player at home. It stays in front of walls and furniture, and fades him out when that brings it near.</summary>
public sealed partial class HomeCameraController : Component
{
    const float Tiny = 0.01f;

    static readonly int layerMask = LayerHelper.GetLayerMask(
        [ELayer.Default, ELayer.Terrain, ELayer.Cableway, ELayer.Carriage, ELayer.FerrisWheel, ELayer.RollerCoaster, ELayer.IgonreRaycast]);

    /// <summary>Where it wants to be: so many metres behind the head, to its right and above it.</summary>
    public float distFromOrigin = 4.2f, rightOffsetAmmount = 0.6f, upOffsetAmmount = 0.6f;
    /// <summary>It trails the head's ups and downs by so many metres at most, and catches up at this rate a second.</summary>
    public float maxDeltaY = 1, smoothYfactor = 8;
    public float cameraRadius = 0.2f;
    /// <summary>Metres a second.</summary>
    public float cameraFolSpeed = 12;
    /// <summary>Nearer to the head than the first, the avatar is hidden; from the second on it is opaque.</summary>
    public float disFadeout = 0.5f, alphaDisMax = 1.5f;

    readonly Subscriptions listeners = new();
    HomePlayerLocal? player;
    float lastPosY;
    bool renderIsEnabled = true;

    /// <summary>The point that it makes for.</summary>
    public Vector3 camPos { get; private set; }
    /// <summary>The area that turns the view is pressed.</summary>
    public bool m_IsDraging { get; private set; }

    public void InjectPlayer(HomePlayerLocal player) => this.player = player;

    protected override void OnStart()
    {
        listeners.Add(Events.HUD_FIRE_RIGHT_MOVE, Turn);
        listeners.Add(Events.HUD_FREE_DRAY_EVENT, delta => DoFreeView(-delta.Y, delta.X));
        listeners.Add(Events.HUD_FREE_JOYSTICK_UP, _ => StopFreeView());
        listeners.Add(Events.HUD_DRAG_STATE, isPressed => m_IsDraging = isPressed);
    }

    protected override void OnDestroyed() => listeners.Clear();

    protected override void OnLateFrame()
    {
        if (player == null) return;
        Follow(player);
        ApplyFreeView();
        RecoverFromFreeView();
    }

    void Follow(HomePlayerLocal player)
    {
        var head = player.Transform.Position + Vector3.UnitY * player.CurrentHeight;
        var lag = Math.Clamp((head.Y - lastPosY) * (1 - Maths.Clamp01(Time.Delta * smoothYfactor)), -maxDeltaY, maxDeltaY);
        var offset = Transform.Right * rightOffsetAmmount - Transform.Forward * distFromOrigin + Vector3.UnitY * (upOffsetAmmount - lag);
        camPos = head + Shorten(head, offset);
        if (float.IsNaN(camPos.LengthSquared())) return;
        lastPosY = head.Y - lag;
        Transform.Position = Maths.MoveTowards(Transform.Position, camPos, Time.Delta * cameraFolSpeed);

        var metres = Vector3.Distance(Transform.Position, head);
        var isShown = metres >= disFadeout;
        if (isShown) player.SetPlayerRenderAlpha(Maths.InverseLerp(disFadeout, alphaDisMax, metres));
        if (isShown != renderIsEnabled) player.SetPlayerRenderEnable(isShown);
        renderIsEnabled = isShown;
    }

    /// <summary>Where something is in the way, the offset ends where the camera's sphere would touch it.</summary>
    Vector3 Shorten(Vector3 head, Vector3 offset)
    {
        var (direction, metres) = (Maths.Normalize(offset), offset.Length());
        if (!(metres > Tiny)) return offset;
        // The sphere also meets the edge that a line just misses, such as that of a chimney, into which the camera would look.
        if (Physics.SphereCast(head, cameraRadius, direction, out var touch, metres, layerMask)) metres = touch.Distance;
        if (Physics.Raycast(head, direction, out var wall, metres, layerMask)) metres = MathF.Max(0, wall.Distance - cameraRadius);
        return direction * metres;
    }
}
