using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Many small things that fly out of a point: sparks, smoke, dust, leaves. They leave along the object's z axis.
/// It starts when it is shown, so hiding and showing restarts it.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    const float FarMetres = 30;

    /// <summary>How long it emits; a loop begins again.</summary>
    public float Duration = 1;
    public bool Loops = true;
    public bool PlaysOnStart = true;
    /// <summary>How fast everything about it runs.</summary>
    public float PlaybackSpeed = 1;

    /// <summary>Particles a second.</summary>
    public float Rate = 10;
    /// <summary>Particles at once, at the start of each round.</summary>
    public int Burst;
    public int MaxParticles = 200;

    /// <summary>Shortest and longest life of a particle in seconds. The pairs below are ranges too.</summary>
    public Vector2 Life = new(1, 1);
    public Vector2 Speed = new(1, 1);
    public Vector2 Size = new(0.1f, 0.1f);
    /// <summary>Size at the end of its life, as a part of the first.</summary>
    public float EndSize = 1;
    /// <summary>1 goes to the end size evenly; 3 keeps the first size for long, as solid smoke must, which cannot fade.</summary>
    public float SizePower = 1;
    /// <summary>The part of its life in which it swells from nothing.</summary>
    public float Swell;
    public Color StartColor = Color.White;
    public Color EndColor = Color.White.WithAlpha(0);

    /// <summary>How far from the z axis they may leave: 0 a beam, 90 half a ball, 180 all around.</summary>
    public float Spread = 20;
    /// <summary>They start anywhere in a ball of this size.</summary>
    public float Radius;
    /// <summary>As a part of the earth's.</summary>
    public float Gravity;
    /// <summary>Part of the speed that the air takes each second.</summary>
    public float Drag;
    /// <summary>Degrees a second.</summary>
    public Vector2 Spin;
    /// <summary>Drawn as streaks: length in seconds of flight. 0 draws squares that face the camera.</summary>
    public float Streak;
    /// <summary>The width of a streak from <see cref="FarMetres"/> on, as a part of that before the eye. So what is seen from afar is no plank when near.</summary>
    public float FarSize = 1;
    /// <summary>Drawn as small copies of this mesh instead.</summary>
    public Mesh? Mesh;
    /// <summary>They stay where they are when the object moves; off, they move with it.</summary>
    public bool UsesWorldSpace = true;

    /// <summary>They end on colliders of these layers, and <see cref="Component.OnParticleHit"/> is told. 0 passes through everything.</summary>
    public int CollisionMask;
    /// <summary>Triggers on those layers count too.</summary>
    public bool MeetsTriggers;
}
