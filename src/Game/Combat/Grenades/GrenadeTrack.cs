using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>The arc of the local player's throw, and a marker where it lands. It stands on his right hand.</summary>
public sealed class GrenadeTrack : Component
{
    internal const string MarkerPath = "Assets/GameAssets/Effect/Prefabs/Skill/Warning.prefab";
    /// <summary>Seconds between two points of the arc.</summary>
    const float interval = 0.1f;
    const int MaxCount = 30;
    /// <summary>One cast covers this many steps of the arc.</summary>
    const int rayChecker = 3;
    const float MarkerLiftMetres = 0.05f;

    /// <summary>Where the throw starts. Set it before <see cref="SetTrajectoryPoints"/>.</summary>
    public Vector3 origin;
    public Vector3 direction;

    readonly Vector3[] trajectoryPoints = new Vector3[MaxCount + 1];
    float gravity;
    float rayRadius = 0.1f;
    LineRenderer lineRenderer = null!;

    public float speed { get; private set; }

    /// <summary>The landing marker.</summary>
    public SceneObject? circleWarning { get; private set; }

    public void InitSpeed(float throwingSpeed) => speed = throwingSpeed;

    public void InitRadius(float radius) => rayRadius = radius + 0.01f;

    /// <summary>Takes the gravity that the server flies this kind with: a fast peel falls faster, nothing falls slower.</summary>
    public void ChangeMotionVelocity(bool bananaPeel) =>
        gravity = CommonTool.GetGravity(bananaPeel ? MathF.Max(speed, CommonTool.grenadeDefaultSpeed) : CommonTool.grenadeDefaultSpeed);

    /// <summary>Draws the arc of a throw from <see cref="origin"/>, as far as it is free.</summary>
    public void SetTrajectoryPoints(Vector3 throwDirection)
    {
        direction = throwDirection;
        var velocity = Maths.Normalize(direction) * speed;
        for (var i = 0; i <= MaxCount; i++) trajectoryPoints[i] = ThrowRules.PositionAfter(i * interval, origin, velocity, gravity);

        var lands = FindLanding(out var hit, out var pointCount);
        lineRenderer.SetPoints(trajectoryPoints.AsSpan(0, pointCount));
        if (lands) lineRenderer.Points.Add(hit.Point);
        if (!circleWarning.IsAlive()) return;
        var normal = lands ? hit.Normal : Vector3.UnitY;
        var end = lands ? hit.Point : trajectoryPoints[^1];
        circleWarning.Transform.SetPositionAndRotation(end + normal * MarkerLiftMetres, Maths.FromTo(Vector3.UnitY, normal));
        circleWarning.Active = true;
    }

    /// <summary>Hides arc and marker.</summary>
    public void TaskOver()
    {
        lineRenderer.Points.Clear();
        circleWarning.SafeSetActive(false);
    }

    protected override void OnCreated()
    {
        var red = new Color(1, 0, 0);
        lineRenderer = Add<LineRenderer>();
        // Blended, not added: added red cannot be seen against the bright land and sky.
        lineRenderer.SharedMaterial = new Material(Shaders.Ui);
        lineRenderer.StartWidth = 0.1f;
        lineRenderer.EndWidth = 0.05f;
        lineRenderer.StartColor = red.WithAlpha(0);
        lineRenderer.EndColor = red;
        circleWarning = ResHelper.LoadGameObject(MarkerPath);
        TaskOver();
    }

    protected override void OnDestroyed()
    {
        CommonExtension.Destroy(lineRenderer);
        CommonExtension.Destroy(circleWarning);
    }

    /// <param name="pointCount">The points of the arc that lie before the landing.</param>
    bool FindLanding(out RayHit hit, out int pointCount)
    {
        var thrower = SceneObject.GetInParents<CharacterActor>();
        for (var first = 0; first + rayChecker < MaxCount; first += rayChecker)
        {
            var way = trajectoryPoints[first + rayChecker] - trajectoryPoints[first];
            var metres = way.Length();
            if (!Physics.SphereCast(trajectoryPoints[first], rayRadius, way / metres, out hit, metres, LayerHelper.GetBombLayerMask())) continue;
            if (thrower != null && hit.Collider.Transform.IsBelow(thrower.Transform)) continue;
            pointCount = first + (int)MathF.Ceiling(hit.Distance / metres * rayChecker);
            if (pointCount > 0) return true;
        }
        hit = default;
        pointCount = MaxCount;
        return false;
    }
}
