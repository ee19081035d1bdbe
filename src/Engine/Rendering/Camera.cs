using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Looks along its transform's z axis and draws the layers of its mask.</summary>
public sealed partial class Camera : Component
{
    static readonly List<Camera> running = [];

    static Camera() => Statics.OnReset(() =>
    {
        running.Clear();
        Current = null;
    });

    /// <summary>Height of the view in degrees.</summary>
    public float FieldOfView = 60;
    public float Near = 0.1f;
    public float Far = 1000;
    public bool IsOrthographic;
    /// <summary>Half the height of an orthographic view, in world units.</summary>
    public float OrthographicSize = 5;
    public int CullingMask = -1;
    /// <summary>Cameras draw in ascending order.</summary>
    public float Order;
    public EClear Clear = EClear.Sky;
    public Color Background = Color.Black;
    /// <summary>Where it draws to; null for the window.</summary>
    public RenderTexture? Target;
    /// <summary>For each of the 32 layers, how far its objects are seen; 0 or a missing entry means up to <see cref="Far"/>.</summary>
    public float[] LayerCullDistances = [];
    /// <summary>What the game's own effects ask of the camera; the shaders here need no depth.</summary>
    public EDepthTexture DepthTexture;
    /// <summary>For whoever culls things for this camera himself. The window leaves out only what lies outside the view.</summary>
    public bool CullsHidden;
    /// <summary>Draws all solid things in this material instead of their own.</summary>
    public Material? Replacement;
    /// <summary>What stands before the figure that it follows, and is not drawn.</summary>
    public Cutaway Cutaway;
    /// <summary>It sees its things in the light of models between widgets, whatever the scene's sun and fog are.</summary>
    public bool HasStudioLight;

    /// <summary>All cameras that are enabled and shown, in the order in which they draw.</summary>
    public static IReadOnlyList<Camera> Running
    {
        get
        {
            Sort();
            return running;
        }
    }

    /// <summary>The camera that draws at the moment, or drew last.</summary>
    public static Camera? Current { get; internal set; }

    /// <summary>The first shown camera with the tag MainCamera.</summary>
    public static Camera? Main => running.Find(static c => c.SceneObject.Tag == ETag.MainCamera);

    /// <summary>Where the line of sight begins for whoever aims with this picture: nothing nearer is in his way.</summary>
    public Vector3 SightStart => Transform.Position + Transform.Forward * MathF.Max(0, Cutaway.Metres);

    /// <summary>Draws once, now, whether it is enabled or not. Without a window nothing happens.</summary>
    public void Render()
    {
        if (Graphics.Device is not { } device) return;
        Current = this;
        Listeners.Tell(SceneObject, ECallbacks.BeforeRender, this, static (component, _) => component.OnBeforeRender());
        device.Render(this);
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ImageEffect { IsRunning: true, IsIdle: false } effect) device.Apply(effect, this);
        Listeners.Tell(SceneObject, ECallbacks.AfterRender, this, static (component, _) => component.OnAfterRender());
    }

    protected internal override void OnEnabled() => running.Add(this);

    protected internal override void OnDisabled() => running.Remove(this);

    /// <summary>By insertion, since the order rarely changes and equals keep their places.</summary>
    static void Sort()
    {
        for (var i = 1; i < running.Count; i++)
        {
            var camera = running[i];
            var j = i;
            for (; j > 0 && running[j - 1].Order > camera.Order; j--) running[j] = running[j - 1];
            running[j] = camera;
        }
    }
}
