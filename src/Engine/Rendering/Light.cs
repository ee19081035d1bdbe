namespace Tavrin.Engine;

/// <summary>The sun: parallel light along the transform's z axis. The brightest one that is shown lights the scene.</summary>
public sealed class Light : Component
{
    static readonly List<Light> running = [];

    static Light() => Statics.OnReset(running.Clear);

    public Color Color = new(1, 0.89f, 0.70f);
    public float Intensity = 0.72f;
    /// <summary>The quality settings can forbid them.</summary>
    public EShadows Shadows = EShadows.Soft;

    /// <summary>The light of the scene, or null in the dark.</summary>
    public static Light? Main
    {
        get
        {
            Light? main = null;
            foreach (var light in running)
                if (main == null || light.Intensity > main.Intensity) main = light;
            return main;
        }
    }

    protected internal override void OnEnabled() => running.Add(this);

    protected internal override void OnDisabled() => running.Remove(this);
}
