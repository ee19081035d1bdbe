using System.Numerics;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>A camera, a sun and one triangle, far below every map. It draws into the window just before the frame clears that.</summary>
sealed class RehearsalStage
{
    const string SignPath = "Assets/GameAssets/Config/Rehearsal/Sign.prefab";
    const float DepthMetres = -5000, SightMetres = 10;
    const int GlowId = int.MinValue;

    static readonly Vector3[] corners = [new(0, 0, 5), new(0, 0.1f, 5), new(0.1f, 0, 5)];

    readonly Mesh triangle = new() { Vertices = corners, Triangles = [0, 1, 2], Bones = [0, 0, 0] };
    readonly SceneObject root;
    readonly Camera camera;
    readonly Light sun;

    public RehearsalStage(SceneObject parent)
    {
        triangle.RecalculateBounds();
        root = new SceneObject("stage", parent);
        root.Transform.Position = new Vector3(0, DepthMetres, 0);
        camera = root.Add<Camera>();
        camera.Enabled = false;
        camera.Far = SightMetres;
        sun = root.Add<Light>();
        sun.Enabled = false;
        KillerGlow.AddTo(camera);
        AddSign();
    }

    /// <summary>Hidden, it costs the game's own cameras nothing.</summary>
    public void SetOpen(bool isOpen) => root.Active = isOpen;

    /// <summary>What often stands before the player is drawn as it is there, too: with some of it left out.</summary>
    public void Draw(Look look, bool isDark) => Show(look, _ =>
    {
        Render(isDark);
        if (!look.IsOftenInTheWay) return;
        camera.Cutaway = new Cutaway(null, SightMetres, 2 * DepthMetres, Share: 0);
        Render(isDark);
        camera.Cutaway = default;
    });

    public void DrawGlow() => Show(new Look(ELookShape.Figure, new Material(Shaders.Solid)), figure =>
    {
        GlowManager.instance.Add(GlowId, [figure]);
        Render(isDark: false);
        GlowManager.instance.Remove(GlowId);
    });

    /// <param name="hasVeil">As over a poison circle.</param>
    public void DrawSky(bool hasVeil)
    {
        var sky = Atmosphere.Sky;
        Atmosphere.Sky = new Material(Shaders.Sky);
        Atmosphere.Sky.SetFloat("_GradiantEndRadius", hasVeil ? 1 : 0);
        Render(isDark: false, hasSky: true);
        Atmosphere.Sky = sky;
    }

    /// <summary>Widgets in the world are laid out a frame ahead, so this one stands there with every look.</summary>
    void AddSign()
    {
        var sign = ResHelper.LoadGameObject(SignPath, root.Transform)!;
        sign.Transform.LocalPosition = corners[0];
    }

    void Show(Look look, Action<Renderer> draw)
    {
        var holder = new SceneObject("look", root);
        var renderer = AddRenderer(holder, look.Shape);
        renderer.SharedMaterial = look.Material;
        draw(renderer);
        holder.DestroyNow();
    }

    Renderer AddRenderer(SceneObject holder, ELookShape shape)
    {
        switch (shape)
        {
            case ELookShape.Figure:
                var figure = holder.Add<SkinnedMeshRenderer>();
                figure.Mesh = triangle;
                figure.Bones = [holder.Transform];
                return figure;
            case ELookShape.Ribbon:
                // Lines and trails are drawn like it, but never fade.
                holder.Transform.LocalPosition = corners[0];
                var particles = holder.Add<ParticleSystem>();
                particles.Emit(1);
                return particles;
            default:
                var model = holder.Add<MeshRenderer>();
                model.Mesh = triangle;
                return model;
        }
    }

    /// <summary>In a battle's air, whatever the scene's own is just now.</summary>
    void Render(bool isDark, bool hasSky = false)
    {
        const string dark = TavrinLightingSettings.LIGHT_AREA_CIRCLE_KEYWORD;
        var hadFog = Atmosphere.HasFog;
        var wasDark = Shaders.HasKeyword(dark);
        Atmosphere.HasFog = sun.Enabled = true;
        Shaders.SetKeyword(dark, isDark);
        // Only under a sky are there shadows. Otherwise its pixels are spared.
        camera.Clear = hasSky || Quality.Shadows != EShadows.Off ? EClear.Sky : EClear.Nothing;
        camera.Render();
        sun.Enabled = false;
        Atmosphere.HasFog = hadFog;
        Shaders.SetKeyword(dark, wasDark);
    }
}
