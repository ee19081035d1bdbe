using System.Numerics;

namespace Tavrin.Engine.Desktop;

/// <summary>From where, in which light and through which air something is drawn.</summary>
sealed unsafe class View
{
    /// <summary>After these, what the shaders make of them begins anew where it stands: their sines go by tenths, and their waves by hundredths.</summary>
    const double SecondsOfWaves = 7100;

    static int lastStamp;

    /// <summary>How far away things look, for each metre that they are away.</summary>
    float distanceFactor;

    /// <summary>Differs each time the values change, so that programs know whether they have them.</summary>
    public int Stamp { get; private set; }

    public Matrix4x4 ViewProjection;
    public Frustum Frustum;
    public Vector3 Eye, Right, Up, Forward;

    public Vector3 ToSun, SunColor, SkyLight, GroundLight;
    public bool HasFog, HasDarkness;
    public ShadowMap? Shadows;
    public bool HasSoftShadows;
    /// <summary>What surfaces make of the game's own depth map; nothing where there is none, or the sun throws shadows.</summary>
    public EVariant DepthShadowVariant;
    Cutaway cutaway;

    public void SetCamera(Camera camera)
    {
        var transform = camera.Transform;
        (Eye, Right, Up, Forward) = (transform.Position, transform.Right, transform.Up, transform.Forward);
        ViewProjection = camera.WorldToCamera * camera.Projection;
        Frustum = new Frustum(ViewProjection);
        cutaway = camera.Cutaway;
        distanceFactor = camera.IsOrthographic ? 0 : 1 / (camera.Zoom * Quality.LodBias);
    }

    /// <summary>The mesh itself, or the far level of it that suits the renderer's distance.</summary>
    public Mesh LevelOf(Mesh mesh, Renderer renderer) =>
        mesh.Far == null ? mesh : mesh.At(Vector3.Distance(Eye, renderer.Transform.Position) * distanceFactor);

    /// <summary>Whether something may stand before the figure that the camera follows.</summary>
    public bool IsBeforeFigure(in Bounds bounds, Transform? owner)
    {
        if (!(cutaway.Metres > 0) || bounds.Max.Y < cutaway.Floor) return false;
        var depth = Vector3.Dot(bounds.Center - Eye, Forward) - Vector3.Dot(bounds.Extents, Vector3.Abs(Forward));
        return depth < cutaway.Metres && !IsWhole(owner, cutaway.Figure) && !IsWhole(owner, cutaway.Body);

        static bool IsWhole(Transform? owner, Transform? shown) => shown != null && owner?.IsBelow(shown) == true;
    }

    /// <summary>Whether it belongs to a figure that must be seen however near it comes.</summary>
    public bool IsThreat(Transform owner)
    {
        for (var i = 0; i < cutaway.Threats?.Count; i++)
            if (owner.IsBelow(cutaway.Threats[i])) return true;
        return false;
    }

    /// <summary>The view of the UI: flat, a canvas unit to a unit, from −2000 to 2000.</summary>
    public void SetUi(Vector2 size)
    {
        const float reach = 2000;
        distanceFactor = 0;
        cutaway = default;
        (Eye, Right, Up, Forward) = (new Vector3(0, 0, -reach), Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        ViewProjection = new Matrix4x4(2 / size.X, 0, 0, 0, 0, 2 / size.Y, 0, 0, 0, 0, 1 / reach, 0, 0, 0, 0, 1);
        Frustum = new Frustum(ViewProjection);
    }

    /// <summary>The sun and the air of the scene.</summary>
    public void SetOutdoors(Light? sun)
    {
        ToSun = sun != null ? -sun.Transform.Forward : Vector3.UnitY;
        SunColor = sun != null ? AsVector(sun.Color) * sun.Intensity : Vector3.Zero;
        SkyLight = AsVector(Atmosphere.AmbientSky);
        GroundLight = AsVector(Atmosphere.AmbientGround);
        HasFog = Atmosphere.HasFog;
        HasDarkness = Shaders.HasKeyword("LIGHT_AREA_CIRCLE");
        DepthShadowVariant = Shadows != null || Shaders.Globals.GetTexture(DepthShadows.Texture) == null ? EVariant.None
            : Shaders.HasKeyword(DepthShadows.DepthOnlyKeyword) ? EVariant.DepthShadows | EVariant.DepthOnly
            : Shaders.HasKeyword(DepthShadows.ShadowDepthOnlyKeyword) ? EVariant.DepthShadows | EVariant.ShadowDepthOnly
            : EVariant.DepthShadows;
        Stamp = ++lastStamp;
    }

    /// <summary>A lamp over the shoulder, for models between widgets.</summary>
    public void SetStudio()
    {
        ToSun = Maths.Normalize(Right * -0.5f + Up * 0.8f - Forward);
        SunColor = new Vector3(0.75f, 0.7f, 0.62f);
        SkyLight = new Vector3(0.62f, 0.66f, 0.72f);
        GroundLight = new Vector3(0.4f, 0.38f, 0.38f);
        HasFog = HasDarkness = false;
        Shadows = null;
        DepthShadowVariant = EVariant.None;
        Stamp = ++lastStamp;
    }

    /// <summary>Gives the program the values of this view, once.</summary>
    public void Apply(GpuProgram program)
    {
        Gl.UseProgram(program.Id);
        if (program.ViewStamp == Stamp) return;
        program.ViewStamp = Stamp;
        program.Material = null;
        program.Set("viewProjection", ViewProjection);
        program.Set("eye", Eye);
        program.Set("toSun", ToSun);
        program.Set("sunColor", SunColor);
        program.Set("skyLight", SkyLight);
        program.Set("groundLight", GroundLight);
        program.Set("seconds", (float)(Time.Now % SecondsOfWaves));
        program.Set("forward", Forward);
        program.Set("cutaway", new Vector4(cutaway.Metres, cutaway.Floor, cutaway.Share, cutaway.Porthole));
        program.Set("fogColor", Atmosphere.FogColor.AsVector);
        program.Set("fogAbove", (Atmosphere.FogAbove ?? Atmosphere.FogColor).AsVector);
        program.Set("foamHeight", Atmosphere.FoamHeight);
        var fogDepth = MathF.Max(0.01f, Atmosphere.FogEnd - Atmosphere.FogStart);
        program.Set("fogRange", new Vector4(1 / fogDepth, -Atmosphere.FogStart / fogDepth, Atmosphere.FogDensity, (1 - Atmosphere.FogDensity) / 4));
        if (DepthShadowVariant != EVariant.None) program.Set(DepthShadows.Matrix, Shaders.Globals.GetMatrix(DepthShadows.Matrix));
        if (Shadows is not { } map) return;
        program.Set("shadowMatrix", map.Matrix);
        program.Set("shadowRange", new Vector4(Quality.ShadowDistance * 0.85f, 1 / (Quality.ShadowDistance * 0.15f), map.TexelSize, map.TexelSize * Quality.ShadowDistance));
        program.SetTexture("shadowMap", map.Texture);
    }

    static Vector3 AsVector(Color color) => new(color.R, color.G, color.B);
}
