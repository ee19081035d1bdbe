using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>
/// Shadows for scenes whose sun throws none, along the z axis of its object. Its owner calls <see cref="RenderShadow"/>
/// whenever something has moved, and <see cref="ClearShadow"/> at the end: what was published outlives the caster.
/// </summary>
public sealed class ShadowCaster : Component
{
    const int CornerCount = 8;

    /// <summary>The one that rendered most recently.</summary>
    public static ShadowCaster? last;
    static ShadowMode shadowMode;

    public Camera? lightCamera;
    /// <summary>The corners of the view that was fitted last, along the light's axes and from the view's middle.</summary>
    public List<Vector4> vecticles = [];
    public int cullingMask;
    /// <summary>Shadows end so many metres from the target camera; with 0 or less, where its view ends.</summary>
    public float maxFarClipPlane = 20;
    public Camera? targetCamera;
    public Shader? targetShader;
    public float shadowBias;
    public Color shadowColor;

    (int Width, int Height) minDepthSize = (512, 512);
    (int Width, int Height) maxDepthSize = (4096, 4096);
    (int Width, int Height) depthSize;

    static ShadowCaster() => Statics.OnReset(() =>
    {
        last = null;
        shadowMode = ShadowMode.Normal;
    });

    public static ShadowMode ShadowMode
    {
        get => shadowMode;
        set
        {
            if (shadowMode == value) return;
            shadowMode = value;
            Shaders.SetKeyword(DepthShadows.DepthOnlyKeyword, on: value == ShadowMode.DepthOnly);
            Shaders.SetKeyword(DepthShadows.ShadowDepthOnlyKeyword, on: value == ShadowMode.ShadowDepthOnly);
        }
    }

    public RenderTexture? DepthMapTexture { get; set; }
    public float MaxFarClipPlane { get => maxFarClipPlane; set => maxFarClipPlane = value; }
    public Camera? TargetCamera { get => targetCamera; set => targetCamera = value; }
    public float ShadowBias { get => shadowBias; set => shadowBias = value; }
    public Color ShadowColor { get => shadowColor; set => shadowColor = value; }

    public int CullingMask
    {
        get => cullingMask;
        set
        {
            cullingMask = value;
            lightCamera?.CullingMask = value;
        }
    }

    public Shader? TargetShader
    {
        get => targetShader ??= Shaders.Find(Shaders.DepthMap);
        set
        {
            if (targetShader == value) return;
            targetShader = value;
            lightCamera?.Replacement = MaterialOf(value);
        }
    }

    public (int Width, int Height) DepthTextureSize { get => depthSize; set => SetSize(ref depthSize, value); }
    public (int Width, int Height) MinDepthTextureSize { get => minDepthSize; set => SetSize(ref minDepthSize, value); }
    public (int Width, int Height) MaxDepthTextureSize { get => maxDepthSize; set => SetSize(ref maxDepthSize, value); }

    /// <summary>A caster on an object of its own. It can render from its start on.</summary>
    public static ShadowCaster Create(
        Camera? targetCamera, Quaternion lightDir, int cullingMask, float maxFarClipPlane, Color shadowColor, int depthWidth, int depthHeight)
    {
        var caster = new SceneObject(nameof(ShadowCaster)).Add<ShadowCaster>();
        caster.Transform.Rotation = lightDir;
        caster.targetShader = Shaders.Find(Shaders.DepthMap);
        caster.cullingMask = cullingMask;
        caster.maxFarClipPlane = maxFarClipPlane;
        caster.shadowColor = shadowColor;
        caster.depthSize = (depthWidth, depthHeight);
        caster.targetCamera = targetCamera;
        return caster;
    }

    /// <summary>Draws the depth map for what the target camera sees now, and gives it to all shaders.</summary>
    public void RenderShadow()
    {
        if (!targetCamera.IsAlive() || !lightCamera.IsAlive()) return;
        last = this;
        SetLightCamera(targetCamera, lightCamera);
        lightCamera.Render();
        Publish(lightCamera.WorldToCamera * lightCamera.Projection, DepthMapTexture, shadowBias, shadowColor);
    }

    public void ClearShadow() => Publish(Matrix4x4.Identity, texture: null, bias: 0, Color.White);

    /// <summary>Moves the light camera, and shapes its box, so that it just holds the shadowed part of the main camera's view.</summary>
    public void SetLightCamera(Camera mainCamera, Camera lightCamera)
    {
        var near = mainCamera.Near;
        var far = maxFarClipPlane > 0 ? MathF.Min(maxFarClipPlane, mainCamera.Far) : mainCamera.Far;
        var halfHeight = MathF.Tan(mainCamera.FieldOfView / 2 * Maths.ToRadians);
        var halfWidth = halfHeight * mainCamera.Aspect;
        var light = lightCamera.Transform;
        light.Position = mainCamera.Transform.TransformPoint(Vector3.UnitZ * (near + far) / 2);

        vecticles.Clear();
        // The middle lies within the corners, so the box may begin there.
        Bounds box = default;
        for (var i = 0; i < CornerCount; i++)
        {
            var direction = new Vector3(i % 2 == 0 ? -halfWidth : halfWidth, i % 4 < 2 ? halfHeight : -halfHeight, 1);
            var corner = light.InverseTransformPoint(mainCamera.Transform.TransformPoint(direction * (i < CornerCount / 2 ? near : far)));
            vecticles.Add(new Vector4(corner, 1));
            box = box.With(corner);
        }

        var reach = Vector3.Max(-box.Min, box.Max);
        light.Position += light.Forward * box.Min.Z;
        lightCamera.IsOrthographic = true;
        lightCamera.Aspect = reach.X / reach.Y;
        lightCamera.OrthographicSize = reach.Y;
        lightCamera.Near = 0;
        lightCamera.Far = box.Size.Z;
    }

    protected override void OnStart()
    {
        initLightCamera();
        targetCamera ??= Camera.Main;
    }

    protected override void OnDestroyed()
    {
        DepthMapTexture?.Free();
        DepthMapTexture = null;
    }

    void initLightCamera()
    {
        if (lightCamera != null) return;
        lightCamera = SceneObject.GetOrAdd<Camera>();
        lightCamera.DepthTexture = EDepthTexture.Depth;
        lightCamera.Clear = EClear.Color;
        lightCamera.Background = Color.White;
        lightCamera.Replacement = MaterialOf(TargetShader);
        lightCamera.CullingMask = cullingMask;
        lightCamera.Enabled = false;
        createAndClampDepthTexture();
    }

    void SetSize(ref (int Width, int Height) size, (int Width, int Height) value)
    {
        size = value;
        createAndClampDepthTexture();
    }

    void createAndClampDepthTexture()
    {
        depthSize = (Clamp(depthSize.Width, minDepthSize.Width, maxDepthSize.Width), Clamp(depthSize.Height, minDepthSize.Height, maxDepthSize.Height));
        if (DepthMapTexture == null || (DepthMapTexture.Width, DepthMapTexture.Height) != depthSize)
        {
            DepthMapTexture?.Free();
            DepthMapTexture = new RenderTexture(depthSize.Width, depthSize.Height) { HoldsNumbers = true };
        }
        lightCamera?.Target = DepthMapTexture;
    }

    /// <summary>The limits are set one after the other, so for a moment they may cross.</summary>
    static int Clamp(int value, int min, int max) => Math.Max(min, Math.Min(value, max));

    static Material? MaterialOf(Shader? shader) => shader == null ? null : new Material(shader.Name);

    static void Publish(in Matrix4x4 matrix, Texture? texture, float bias, Color color)
    {
        Shaders.Globals.SetMatrix(DepthShadows.Matrix, matrix);
        Shaders.Globals.SetTexture(DepthShadows.Texture, texture);
        Shaders.Globals.SetFloat(DepthShadows.Bias, bias);
        Shaders.Globals.SetColor(DepthShadows.Color, color);
    }
}
