namespace Tavrin.Engine;

/// <summary>Shows a detailed object near the camera and simpler ones farther off; beyond the last level nothing.</summary>
public sealed class LodGroup : Component
{
    static readonly List<LodGroup> running = [];

    static LodGroup() => Statics.OnReset(running.Clear);

    /// <summary>The share of the picture's height down to which each level shows; the children are the levels, the finest first.</summary>
    public float[] Heights = [];

    /// <summary>Height of the object in metres, at scale 1. 0 takes it from its renderers.</summary>
    public float Size;

    /// <summary>Made of the children and <see cref="Heights"/>, unless code sets others.</summary>
    public IReadOnlyList<LodLevel> Levels
    {
        get => field ??= FindLevels();
        set;
    }

    /// <summary>The level for a camera: an index, or −1 for none of them.</summary>
    public int LevelFor(Camera camera)
    {
        var share = camera.HeightShare(Transform.Position, GetSize()) * Quality.LodBias;
        for (var i = 0; i < Levels.Count; i++)
            if (share >= Levels[i].Height) return i;
        return -1;
    }

    /// <summary>Shows the right level of every group for a camera. The window calls this before it draws.</summary>
    public static void ChooseAll(Camera camera)
    {
        foreach (var group in running)
        {
            var chosen = group.LevelFor(camera);
            for (var i = 0; i < group.Levels.Count; i++)
            {
                var renderers = group.Levels[i].Renderers;
                for (var j = 0; j < renderers.Count; j++) renderers[j].IsBeyondDetail = i != chosen;
            }
        }
    }

    protected internal override void OnEnabled() => running.Add(this);

    protected internal override void OnDisabled()
    {
        running.Remove(this);
        foreach (var level in Levels)
            foreach (var renderer in level.Renderers) renderer.IsBeyondDetail = false;
    }

    float GetSize()
    {
        if (Size == 0) Size = FindSize();
        var scale = Transform.WorldScale;
        return Size * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
    }

    float FindSize()
    {
        foreach (var level in Levels)
        {
            if (level.Renderers.Count == 0) continue;
            var bounds = level.Renderers[0].Bounds;
            foreach (var renderer in level.Renderers) bounds = bounds.With(renderer.Bounds);
            var scale = Transform.WorldScale;
            return bounds.Size.Length() / MathF.Max(0.001f, MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        }
        return 1;
    }

    List<LodLevel> FindLevels()
    {
        var levels = new List<LodLevel>();
        for (var i = 0; i < Math.Min(Heights.Length, Transform.ChildCount); i++)
            levels.Add(new LodLevel(Heights[i], Transform.GetChild(i).SceneObject.GetAllInChildren<Renderer>(hidden: true)));
        return levels;
    }
}
