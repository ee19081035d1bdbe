using System.Numerics;

namespace Tavrin.Engine;

/// <summary>How the particles come, fly and go.</summary>
public partial class ParticleSystem
{
    const float EarthGravity = -9.81f;

    Particle[] particles = [];
    float playedFor, due;
    bool burstIsDue;

    public ParticleSystem() => CastsShadows = false;

    /// <summary>It emits.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Particles that still fly.</summary>
    public int Count { get; private set; }

    /// <summary>In the world, or in the object's space where <see cref="UsesWorldSpace"/> is off.</summary>
    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, Count);

    public override Bounds Bounds
    {
        get
        {
            if (Count == 0) return new Bounds(Transform.Position, Transform.Position);
            var bounds = new Bounds(particles[0].Position, particles[0].Position);
            for (var i = 1; i < Count; i++) bounds = bounds.With(particles[i].Position);
            if (!UsesWorldSpace) bounds = bounds.Transform(Transform.LocalToWorld);
            var half = new Vector3(Size.Y * MathF.Max(1, EndSize) * MathF.Max(1, FarSize) * Transform.WorldScale.X);
            return new Bounds(bounds.Min - half, bounds.Max + half);
        }
    }

    /// <summary>How large one of its particles is by now.</summary>
    public float SizeOf(in Particle particle)
    {
        var part = particle.Age / particle.Life;
        var toSwell = part < Swell ? 1 - part / Swell : 0;
        return particle.Size * Maths.Lerp(1, EndSize, MathF.Pow(part, SizePower)) * (1 - toSwell * toSwell);
    }

    /// <summary>How much wider a streak is drawn so far from the eye.</summary>
    public float WidthAt(float metres) => Maths.Lerp(1, FarSize, Maths.Clamp01(metres / FarMetres));

    /// <summary>Begins a new round; what flies goes on.</summary>
    public void Play()
    {
        IsPlaying = true;
        playedFor = due = 0;
        burstIsDue = true;
    }

    /// <summary>Emits no more; what flies goes on.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => Count = 0;

    /// <summary>Sends some out at once, whether it plays or not.</summary>
    public void Emit(int count)
    {
        for (var i = 0; i < count; i++) EmitOne();
    }

    /// <summary>Moves everything on, as each frame does.</summary>
    public void Simulate(float seconds)
    {
        Move(seconds);
        if (!IsPlaying) return;
        if (burstIsDue) Emit(Burst);
        burstIsDue = false;
        playedFor += seconds;
        for (due += Rate * seconds; due >= 1; due--) EmitOne();
        if (playedFor < Duration) return;
        playedFor -= Duration;
        IsPlaying = burstIsDue = Loops;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Clear();
        if (PlaysOnStart) Play();
    }

    protected internal override void OnLateFrame()
    {
        if (IsPlaying || Count > 0) Simulate(Time.Delta * PlaybackSpeed);
    }

    void EmitOne()
    {
        var limit = MaxParticles * Quality.EffectsTier / 3;
        if (Count >= Math.Max(1, limit)) return;
        if (Count == particles.Length) Array.Resize(ref particles, Math.Clamp(particles.Length * 2, 16, Math.Max(16, MaxParticles)));
        var direction = RandomDirection();
        var offset = Radius > 0 ? Randoms.InsideSphere() * Radius : Vector3.Zero;
        // Sizes are those in the world; the way of particles that move with the object is scaled with their places.
        var scale = Transform.WorldScale.X;
        ref var p = ref particles[Count++];
        p.Position = UsesWorldSpace ? Transform.TransformPoint(offset) : offset;
        p.Velocity = (UsesWorldSpace ? Transform.TransformDirection(direction) * scale : direction) * Randoms.Range(Speed.X, Speed.Y);
        p.Angle = Spin == Vector2.Zero ? 0 : Randoms.Range(0f, 360f);
        p.Spin = Randoms.Range(Spin.X, Spin.Y);
        p.Size = Randoms.Range(Size.X, Size.Y) * scale;
        p.Age = 0;
        p.Life = Randoms.Range(Life.X, Life.Y);
    }

    /// <summary>Evenly spread over the cap of a ball around the z axis.</summary>
    Vector3 RandomDirection()
    {
        var z = Randoms.Range(MathF.Cos(Spread * Maths.ToRadians), 1f);
        var flat = MathF.Sqrt(MathF.Max(0, 1 - z * z));
        var (sin, cos) = MathF.SinCos(Randoms.Range(0f, 2 * MathF.PI));
        return new Vector3(flat * cos, flat * sin, z);
    }

    void Move(float seconds)
    {
        var fall = new Vector3(0, EarthGravity * Gravity * seconds, 0);
        if (!UsesWorldSpace) fall = Transform.InverseTransformDirection(fall);
        var kept = MathF.Max(0, 1 - Drag * seconds);
        for (var i = 0; i < Count; i++)
        {
            ref var p = ref particles[i];
            p.Age += seconds;
            var from = p.Position;
            p.Velocity = p.Velocity * kept + fall;
            p.Position += p.Velocity * seconds;
            p.Angle += p.Spin * seconds;
            RayHit hit = default;
            var meets = p.Age < p.Life && FindObstacle(from, p.Position, out hit);
            if (p.Age < p.Life && !meets) continue;
            p = particles[--Count];
            i--;
            // It is gone by now, since the listeners may send out others or begin anew.
            if (meets) Listeners.Tell(SceneObject, ECallbacks.ParticleHit, hit, static (component, met) => component.OnParticleHit(met.SceneObject, met.Point));
        }
    }

    /// <summary>The collider on a particle's way.</summary>
    bool FindObstacle(Vector3 from, Vector3 to, out RayHit hit)
    {
        hit = default;
        if (CollisionMask == 0) return false;
        if (!UsesWorldSpace) (from, to) = (Transform.TransformPoint(from), Transform.TransformPoint(to));
        return Physics.LineTest(from, to, out hit, CollisionMask, MeetsTriggers);
    }
}
