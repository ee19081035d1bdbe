using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Throws an object from one place to another in an arc, with a trail. Where it hits something on its way, it drops.</summary>
public sealed class MotionParabola : Motion
{
    const string TrailMaterial = "Assets/GameAssets/Effect/Materials/Sky/sceneBox.mat";
    const float gravity = 25;
    const float FollowRate = 20;
    const float ArrivedMetres = 0.01f;
    /// <summary>The drop after a hit: its mean speed, and the least and greatest height.</summary>
    const float secondVelocity = 3;
    const float LeastDropMetres = 0.1f;
    const float secondMaxHeight = 50;
    /// <summary>A flight that has found no end stops after this many seconds.</summary>
    const float faultTime = 3;

    public Vector3 Origin;
    public Vector3 Destination;
    public float LaunchAngle = 60;
    public bool ShowTrail = true;
    public CallBack<SceneObject>? onComplete;
    /// <summary>The flight ends at the destination. Otherwise it goes on until it hits something.</summary>
    public bool FixedPoint = true;

    /// <summary>Where the flight is. The object follows it from frame to frame.</summary>
    Vector3 curFramePosition;
    Vector3 velocity;
    float secondsToDestination;
    float currentTime;
    float dropMetres;
    bool isFollowing;
    TrailRenderer? trail;

    /// <summary>The launch speed for a distance and a rise; null where no speed reaches that point at this angle.</summary>
    public static float? LaunchSpeed(float metres, float rise, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Maths.ToRadians);
        var squared = gravity * metres * metres / (2 * cos * (metres * sin - rise * cos));
        return squared > 0 && float.IsFinite(squared) ? MathF.Sqrt(squared) : null;
    }

    public override void Initilize()
    {
        base.Initilize();
        isFollowing = true;
        curFramePosition = Origin;
        if (ShowTrail) AddTrail();
        var flat = (Destination - Origin) with { Y = 0 };
        if (LaunchSpeed(flat.Length(), Destination.Y - Origin.Y, LaunchAngle) is not { } speed)
        {
            EndFlight(Destination);
            return;
        }
        var (sin, cos) = MathF.SinCos(LaunchAngle * Maths.ToRadians);
        velocity = (Maths.Normalize(flat) * cos + Vector3.UnitY * sin) * speed;
        secondsToDestination = flat.Length() / (speed * cos);
    }

    protected override void OnFixedStep()
    {
        if (!startMotion) return;
        currentTime += Time.Delta;
        var isPast = currentTime >= secondsToDestination;
        var next = Origin + velocity * currentTime - Vector3.UnitY * (gravity * currentTime * currentTime / 2);
        if (isPast && FixedPoint) EndFlight(Destination);
        else if (Physics.LineTest(curFramePosition, next, out var hit, LayerHelper.GetEnviromentLayerMask(), triggers: false))
        {
            if (isPast) ComeToRest(hit);
            else BounceOff(hit);
        }
        else if (currentTime > faultTime) EndFlight(next);
        else curFramePosition = next;
    }

    protected override void OnFrame()
    {
        if (!isFollowing) return;
        Transform.Position = Maths.Lerp(Transform.Position, curFramePosition, FrameBlend.AtRate(FollowRate, Time.Delta));
        if (startMotion || Vector3.Distance(Transform.Position, curFramePosition) >= ArrivedMetres) return;
        isFollowing = false;
        Transform.Position = curFramePosition;
        if (dropMetres < LeastDropMetres) Complete();
        else Tweens.Move(Transform, curFramePosition - Vector3.UnitY * dropMetres, dropMetres / secondVelocity).SetEase(EEase.InQuart).OnComplete(Complete);
    }

    protected override void OnDestroyed()
    {
        if (trail.IsAlive()) trail.Destroy();
    }

    void AddTrail()
    {
        trail = Add<TrailRenderer>();
        trail.StartWidth = 0.1f;
        trail.EndWidth = 0.05f;
        trail.StartColor = Const.TrailColor;
        trail.EndColor = Const.TrailColor.WithAlpha(0);
        trail.Seconds = 0.3f;
        if (ResHelper.LoadMaterial(TrailMaterial) is { } material) trail.Material = material;
    }

    void EndFlight(Vector3 place)
    {
        curFramePosition = place;
        startMotion = false;
    }

    void ComeToRest(RayHit ground)
    {
        EndFlight(Maths.Lerp(curFramePosition, ground.Point, 0.5f));
        Transform.Rotation = Maths.Euler(0, 0, Maths.Angle(ground.Normal, Vector3.UnitY));
    }

    void BounceOff(RayHit obstacle)
    {
        EndFlight(Maths.Lerp(curFramePosition, obstacle.Point, 0.9f));
        dropMetres = Physics.Raycast(curFramePosition, -Vector3.UnitY, out var ground, secondMaxHeight, triggers: false) ? ground.Distance : secondMaxHeight;
    }

    void Complete()
    {
        if (!this.IsAlive()) return;
        Finish();
        onComplete?.Invoke(SceneObject);
    }
}
