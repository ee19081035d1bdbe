using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Keeps a picture where a camera sees the player.</summary>
public sealed class ScreenToWorldTest : Component
{
    public Camera camera = null!;
    public Camera? uiCamera;
    public Image img = null!;
    public Transform player = null!;
    public Vector3 playerScreenPos;

    /// <summary>The player's pixel, and his distance from the camera.</summary>
    Vector3 temp;

    protected override void OnFrame()
    {
        temp = camera.WorldToScreen(player.Position);
        img.Transform.Position = Canvas.ScreenToWorld(temp.AsVector2()) with { Z = temp.Z };
    }
}
