namespace Tavrin.Engine;

/// <summary>Carries its object along a path, facing the way it goes: round and round a closed one, and to the end of an open one.</summary>
public sealed class SplineFollower : Component
{
    public Spline? Path;
    /// <summary>Metres a second.</summary>
    public float Speed;
    /// <summary>Where on the path it is, from 0 to 1.</summary>
    public float Share;
    public bool GoesBackward;
    /// <summary>It does not pitch with the slope, like something that hangs.</summary>
    public bool StaysLevel;

    public bool IsPlaying { get; private set; }

    /// <summary>It has come to the end of an open path, and paused.</summary>
    public event Action? EndReached;

    public void Play()
    {
        IsPlaying = true;
        if (Path.IsAlive()) Place(Path);
    }

    public void Pause() => IsPlaying = false;

    protected internal override void OnFrame()
    {
        if (!IsPlaying || !Path.IsAlive()) return;
        var next = Share + (GoesBackward ? -Speed : Speed) * Time.Delta / Path.Curve.Length;
        Share = Path.IsClosed ? Maths.Repeat(next, 1) : Maths.Clamp01(next);
        Place(Path);
        if (Path.IsClosed || Share != (GoesBackward ? 0 : 1)) return;
        Pause();
        EndReached?.Invoke();
    }

    void Place(Spline path)
    {
        var way = path.TangentAt(Share) * (GoesBackward ? -1 : 1);
        Transform.SetPositionAndRotation(path.PointAt(Share), Maths.LookRotation(StaysLevel ? way with { Y = 0 } : way));
    }
}
