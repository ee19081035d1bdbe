using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>Something that cameras show. Whether it shows is <see cref="Component.Enabled"/>.</summary>
public abstract class Renderer : Component, IUiModel
{
    static readonly List<Renderer> running = [];

    int slot = -1;
    int lastDrawn = -2;
    Material? material;
    bool ownsMaterial;

    static Renderer() => Statics.OnReset(running.Clear);

    /// <summary>All renderers that are enabled and shown, in no particular order.</summary>
    public static ReadOnlySpan<Renderer> Running => CollectionsMarshal.AsSpan(running);

    public bool CastsShadows = true;
    public bool ReceivesShadows = true;

    /// <summary>In the UI: before what and above what it is drawn.</summary>
    [Saved]
    public ESortingLayer SortingLayer { get; set; }

    /// <summary>Among transparent things and in the UI: the higher is drawn later.</summary>
    [Saved]
    public int SortingOrder { get; set; }

    /// <summary>Index and place in a map of baked light.</summary>
    public int LightmapIndex = -1;
    public Vector4 LightmapScaleOffset = new(1, 1, 0, 0);

    /// <summary>The material that it shares with others; null draws with the plain solid one.</summary>
    [Saved]
    public Material? SharedMaterial
    {
        get => material;
        set
        {
            material = value;
            ownsMaterial = false;
        }
    }

    /// <summary>A material of its own: the first reading copies the shared one.</summary>
    public Material Material
    {
        get
        {
            if (!ownsMaterial) material = material?.Copy() ?? new Material(Shaders.Solid);
            ownsMaterial = true;
            return material!;
        }
        set
        {
            material = value;
            ownsMaterial = true;
        }
    }

    /// <summary>Values for this renderer alone, over those of its material; null when it has none.</summary>
    public ShaderValues? Overrides { get; set; }

    /// <summary>A <see cref="LodGroup"/> shows another level at the moment.</summary>
    public bool IsBeyondDetail { get; set; }

    /// <summary>A camera showed it, or its shadow, a moment ago.</summary>
    public bool IsOnScreen => Time.Frame - lastDrawn <= 1;

    /// <summary>It hangs between widgets: the UI draws it, cameras don't.</summary>
    public bool IsInUi { get; private set; }

    /// <summary>The upright box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Called by whoever draws it.</summary>
    public void NoteDrawn() => lastDrawn = Time.Frame;

    protected internal override void OnEnabled()
    {
        IsInUi = Transform is UiRect;
        if (IsInUi) Canvases.MarkChanged();
        slot = running.Count;
        running.Add(this);
    }

    protected internal override void OnDisabled()
    {
        if (IsInUi) Canvases.MarkChanged();
        if (slot < 0 || slot >= running.Count || running[slot] != this) return;
        var last = running[^1];
        running[slot] = last;
        last.slot = slot;
        running.RemoveAt(running.Count - 1);
        slot = -1;
    }
}
