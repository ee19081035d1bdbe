using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Sways an object about the place where it stood at <see cref="Play"/>.</summary>
public sealed class FloatingObj : Component
{
    public FloatingOffsetType floatingOffsetType;
    /// <summary>How far it sways along x and along y.</summary>
    public Vector3 offset;
    /// <summary>Seconds for one cycle; 0 stands for 1.</summary>
    public float frequency;
    /// <summary>Templates may carry it. Only <see cref="Play"/> starts the sway.</summary>
    public bool playAwake;
    /// <summary>Radians a second; 0 for what follows from <see cref="frequency"/>.</summary>
    public float amplitude;

    Vector3 originPosition;
    float tick;
    bool animate;

    Vector3 Place
    {
        get => floatingOffsetType == FloatingOffsetType.Absolute ? Transform.Position : Transform.LocalPosition;
        set
        {
            if (floatingOffsetType == FloatingOffsetType.Absolute) Transform.Position = value;
            else Transform.LocalPosition = value;
        }
    }

    public void Play()
    {
        if (IsDestroyed) return;
        originPosition = Place;
        animate = true;
    }

    public void Stop()
    {
        if (IsDestroyed || !animate) return;
        Place = originPosition;
        animate = false;
    }

    protected override void OnCreated()
    {
        if (frequency == 0) frequency = 1;
        if (amplitude == 0) amplitude = MathF.Tau / frequency;
        tick = Randoms.Range(0, MathF.Tau);
    }

    protected override void OnFixedStep()
    {
        if (!animate) return;
        tick += Time.FixedDelta * amplitude;
        Place = originPosition + new Vector3(MathF.Cos(tick) * offset.X, MathF.Sin(tick) * offset.Y, 0);
    }
}
