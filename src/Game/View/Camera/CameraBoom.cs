using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>
/// Holds a camera behind a head: up to the shoulder, to its side, then straight back along the view, so that the
/// crosshair's line passes nothing but free room up to the player. Walls shorten it at a pace, and never below
/// <see cref="LeastMetres"/>: what is in the way then is for the picture to leave out.
/// </summary>
public sealed class CameraBoom
{
    public const float LeastMetres = 1.8f;

    /// <summary>
    /// A moving sphere passes over what it touches at its start, and that can be a whole house. So each is smaller than
    /// the one before, and stops early.
    /// </summary>
    const float ShoulderRadius = 0.25f, BackRadius = 0.2f, SightRadius = 0.15f, EarlyMetres = 0.02f;
    /// <summary>How much beside and above the shoulder is to be seen, and how near to a wall there.</summary>
    const float SeenMetres = 0.5f, BesideWallMetres = 0.1f;
    /// <summary>Metres a second.</summary>
    const float ShoulderInSpeed = 4, ShoulderOutSpeed = 2, BackInSpeed = 14, BackOutSpeed = 5;
    /// <summary>Longer than the kicks of a burst leave a window's edge out of the way.</summary>
    const float BackOutDelay = 0.4f;

    static readonly int walls = LayerHelper.GetAutoAimLayerMask();
    static readonly int ground = LayerHelper.GetLayerMask(ELayer.Terrain);

    /// <summary>Spots all over the picture but its middle, for each metre of distance. Two are at his legs.</summary>
    static readonly (float Right, float Up)[] picture =
    [
        (-0.7f, 0.3f), (-0.4f, 0.3f), (0.4f, 0.3f), (0.7f, 0.3f),
        (-0.7f, 0), (0.7f, 0),
        (-0.7f, -0.3f), (-0.4f, -0.3f), (-0.2f, -0.3f), (0, -0.3f), (0.4f, -0.3f), (0.7f, -0.3f),
    ];

    readonly YieldingLength up = new(ShoulderInSpeed, ShoulderOutSpeed), side = new(ShoulderInSpeed, ShoulderOutSpeed);
    readonly YieldingLength back = new(BackInSpeed, BackOutSpeed, BackOutDelay);

    /// <summary>From the camera to the player's shoulder, along the view.</summary>
    public float Metres => back.Metres;

    /// <summary>Something stands between a camera and the player.</summary>
    public static bool IsBlocked(Vector3 eye, Vector3 shoulder, Vector3 head, Vector3 right)
    {
        var obstacles = walls & ~ground;
        return Physics.SphereCast(shoulder, SightRadius, eye - shoulder, out _, Vector3.Distance(eye, shoulder), obstacles, triggers: false)
            || IsHidden(head) || IsHidden(Beside(right)) || IsHidden(Beside(-right)) || IsHidden(Beside(Vector3.UnitY));

        // A wall that he walks along hides what is behind it, but not him.
        Vector3 Beside(Vector3 direction) => shoulder + direction *
            (Physics.Raycast(shoulder, direction, out var wall, SeenMetres, obstacles, triggers: false) ? MathF.Max(0, wall.Distance - BesideWallMetres) : SeenMetres);

        bool IsHidden(Vector3 point) => Physics.LineTest(eye, point, obstacles, triggers: false);
    }

    /// <summary>
    /// A wall or a roof beside him runs on: most of what is hidden near the crosshair from a camera is hidden from himself. Or the camera is under a
    /// pier, whose planks leave the crosshair free.
    /// </summary>
    public static bool IsAlongWall(Transform camera, Vector3 shoulder, float floor)
    {
        const int Directions = 8;
        const float NearRing = 0.15f, FarRing = 0.3f, Crosshair = 0.06f, DeckMetres = 3;
        var metres = Vector3.Distance(camera.Position, shoulder);
        var isUnderDeck = Physics.Raycast(camera.Position, Vector3.UnitY, out _, DeckMetres, ground, triggers: false)
            && !Physics.LineTest(camera.Position, shoulder + camera.Up * Crosshair * metres, ground, triggers: false);
        var (hidden, seenByHim) = (0, 0);
        for (var i = 0; i < 2 * Directions; i++)
        {
            var (up, right) = MathF.SinCos(i * MathF.Tau / Directions);
            var spot = shoulder + (camera.Right * right + camera.Up * up) * (i < Directions ? NearRing : FarRing) * metres;
            if (spot.Y < floor)
            {
                if (camera.Position.Y <= floor) continue;
                // Nothing lower is ever left out, but a roof that he lies on may rise beside him.
                spot = Vector3.Lerp(camera.Position, spot, (camera.Position.Y - floor) / (camera.Position.Y - spot.Y));
            }
            if (!Physics.LineTest(camera.Position, spot, walls & ~ground, triggers: false))
            {
                if (isUnderDeck && Physics.LineTest(camera.Position, spot, ground, triggers: false)) hidden++;
            }
            else if (Physics.LineTest(shoulder, spot, walls & ~ground, triggers: false)) hidden++;
            else seenByHim++;
        }
        return hidden > seenByHim;
    }

    /// <summary>
    /// Much of the picture beside the player shows only what stands before him, such as stairs under which the camera is, although
    /// he himself sees past it.
    /// </summary>
    /// <param name="isLeftOut">It is already left out, and comes back only when it hides little.</param>
    public static bool IsWalledUp(Transform camera, Vector3 shoulder, float floor, bool isLeftOut)
    {
        var metres = Vector3.Distance(camera.Position, shoulder);
        var hidden = 0;
        foreach (var (right, up) in picture)
        {
            var spot = shoulder + (camera.Right * right + camera.Up * up) * metres;
            if (spot.Y > floor && Physics.LineTest(camera.Position, spot, walls & ~ground, triggers: false)
                && !Physics.LineTest(shoulder, spot, walls & ~ground, triggers: false)) hidden++;
        }
        return hidden >= (isLeftOut ? 2 : 3);
    }

    /// <summary>Something within a few metres of an eye, and higher than a floor, hides a spot from it.</summary>
    public static bool IsCovered(Vector3 eye, Vector3 spot, float metres, float floor) =>
        Physics.SphereCast(eye, SightRadius, spot - eye, out var cover, MathF.Min(metres, Vector3.Distance(eye, spot)), walls, triggers: false) && cover.Point.Y > floor;

    /// <summary>Moves it on by a frame, and returns the camera's place.</summary>
    /// <param name="wish">How far back, to the right and up it is to be without walls.</param>
    /// <param name="wishSpeed">How fast it follows another wish, in metres a second.</param>
    public Vector3 Step(Vector3 head, Transform view, (float Behind, float Right, float Up) wish, float wishSpeed, float seconds)
    {
        up.Fit(Free(head, Vector3.UnitY, up.Wish(wish.Up, wishSpeed, seconds), ShoulderRadius), seconds);
        var above = head + Vector3.UnitY * up.Metres;
        side.Fit(Free(above, view.Right, side.Wish(wish.Right, wishSpeed, seconds), ShoulderRadius), seconds);
        var shoulder = above + view.Right * side.Metres;
        back.Fit(RoomBehind(head, shoulder, view.Forward, back.Wish(wish.Behind, wishSpeed, seconds)), seconds);
        return shoulder - view.Forward * back.Metres;
    }

    /// <summary>Takes its place at once.</summary>
    public Vector3 Reset(Vector3 head, Transform view, (float Behind, float Right, float Up) wish) =>
        Step(head, view, wish, float.PositiveInfinity, float.PositiveInfinity);

    static float RoomBehind(Vector3 head, Vector3 shoulder, Vector3 forward, float wish)
    {
        var room = PastPosts(head, shoulder, forward, Free(shoulder, -forward, wish, BackRadius));
        var least = MathF.Min(LeastMetres, wish);
        return room < least ? MathF.Max(room, Free(shoulder, -forward, least, BackRadius, ground)) : room;
    }

    /// <summary>Comes nearer, in proportion, if a post stands between the head and the camera.</summary>
    static float PastPosts(Vector3 head, Vector3 shoulder, Vector3 forward, float room)
    {
        const int Posts = 2;
        for (var i = 0; i < Posts; i++)
        {
            var way = shoulder - forward * room - head;
            var metres = way.Length();
            if (!Physics.Raycast(head, way, out var post, metres, walls, triggers: false)) break;
            room *= MathF.Max(0, post.Distance - BackRadius) / metres;
        }
        return room;
    }

    /// <summary>How far a sphere comes.</summary>
    static float Free(Vector3 from, Vector3 direction, float metres, float radius, int layers = 0) =>
        metres > 0 && Physics.SphereCast(from, radius, direction, out var wall, metres, layers == 0 ? walls : layers, triggers: false)
            ? MathF.Max(0, wall.Distance - EarlyMetres)
            : metres;
}
