using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Util
{
    static RenderTexture? activeTarget;

    /// <summary>A picture to draw into, as large as the UI's design, from the pool.</summary>
    public static RenderTexture GetNewRenderTexture() => RenderTexture.Take((int)Canvas.DesignSize.X, (int)Canvas.DesignSize.Y);

    /// <param name="clearFlags">One of <see cref="EClear"/>.</param>
    public static Camera GetNewCamera(int clearFlags)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Clear = (EClear)clearFlags;
        return camera;
    }

    /// <summary>Chooses the picture that the next two read.</summary>
    public static void ChangeRenderTextureActive(RenderTexture? target) => activeTarget = target;

    /// <summary>What the chosen picture shows, or this one when none is chosen.</summary>
    public static Texture CreateTextureForRenderTex(RenderTexture renderTexture) => (activeTarget ?? renderTexture).ReadPixels();

    /// <inheritdoc cref="CreateTextureForRenderTex"/>
    public static Texture RenderTextureForRenderTex(Texture? texture, RenderTexture renderTexture) => CreateTextureForRenderTex(renderTexture);

    public static void ChangeRawImageTexture(RawImage image, Texture? texture) => image.Picture = texture;

    /// <summary>Does nothing.</summary>
    public static void SetRenderMaterial(Transform? transform) { }

    /// <summary>Sets the sorting layer of all particles of a view, hidden ones too.</summary>
    public static void SetEffectSortingLayerForView(SceneObject view, string layerName)
    {
        var layer = Enum.Parse<ESortingLayer>(layerName);
        foreach (var particles in view.GetAllInChildren<ParticleSystem>(hidden: true)) particles.SortingLayer = layer;
    }

    /// <summary>Places an effect in the UI's order of drawing, and some widgets above it.</summary>
    public static void SortEffectLayer(SceneObject effect, string layerName, int order, SceneObject[]? raised)
    {
        var layer = Enum.Parse<ESortingLayer>(layerName);
        foreach (var renderer in effect.GetAllInChildren<Renderer>()) (renderer.SortingLayer, renderer.SortingOrder) = (layer, order);
        foreach (var widget in raised ?? [])
        {
            var canvas = widget.GetOrAdd<Canvas>();
            canvas.OverridesSorting = true;
            canvas.SortingLayer = layer;
            canvas.Order = order + 10;
        }
    }

    public static void SetViewCanvasLayer(SceneObject view, string layerName)
    {
        var layer = Enum.Parse<ESortingLayer>(layerName);
        foreach (var canvas in view.GetAllInChildren<Canvas>()) canvas.SortingLayer = layer;
    }

    /// <summary>Shows the first moment of an animation and stops there.</summary>
    public static void ResetEffectAnimation(Animator? animator)
    {
        if (!animator.IsAlive()) return;
        animator.Play("");
        animator.Update(0);
        animator.Enabled = false;
    }

    /// <summary>Plays an animation from its beginning. One without a length is stopped at once, and the action called; nothing waits for others.</summary>
    public static void PlayAndDisableAnim(Animator animator, Action? action)
    {
        ResetEffectAnimation(animator);
        animator.Enabled = true;
        if (animator.NormalizedTime() < 1) return;
        animator.Enabled = false;
        action?.Invoke();
    }
}
