/*
 * Builds a scene around one asset, lets some simulated time pass and saves a picture of the
 * window. Save chooses the set-up: a panel goes onto a canvas over a plain colour, a scene is
 * loaded with what it brings, and other assets are copied onto a wide ground at several distances.
 * Scenes and copies then go through AddSunAndEye, which adds a sun and a camera where they are
 * needed. The set-up has to be complete before the frames run, and the frames before the shot.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;

namespace Tavrin.Preview;

/// <summary>A scene, a panel or a thing, as the game's window shows it.</summary>
static class WindowShot
{
    const float FrameSeconds = 0.05f;
    const float UsualSeconds = 0.2f;

    public static readonly Vector2 UsualSize = new(1600, 900);

    /// <summary>Where copies of a thing stand in the game's view: as the player's own, and at 10, 30 and 80 metres.</summary>
    static readonly Vector3[] gamePlaces = [new(0, 0, 0), new(3, 0, 10), new(-4, 0, 30), new(5, 0, 80)];

    /// <summary>The game's camera, behind the player's right shoulder.</summary>
    static readonly Vector3 gameEye = new(0.6f, 2.2f, -4.2f);
    /// <summary>
    /// Turns about x and y in degrees; a zero turn about z is added when the camera is placed.
    /// </summary>
    static readonly Vector2 gameLook = new(4, 0);

    public static bool Suits(string asset, PreviewOptions options) => options.IsInGame || AssetFormats.Of(asset) is SceneFormat || IsPanel(asset);

    /// <summary>
    /// The format is tested first, so that only templates are loaded for the answer. A template
    /// that cannot be loaded is no panel; Save then takes it to ShowInGame, where Subjects.Template
    /// throws.
    /// </summary>
    public static bool IsPanel(string asset) => AssetFormats.Of(asset) is TemplateFormat && Assets.Load<SceneObject>(asset)?.Rect != null;

    public static void Save(DesktopHost host, string asset, PreviewOptions options)
    {
        // Scenes.Load does its work inside the test, so the scene's own lights and cameras are
        // there when AddSunAndEye looks for them.
        if (IsPanel(asset)) ShowPanel(asset, options);
        else if (AssetFormats.Of(asset) is not SceneFormat) ShowInGame(asset, options);
        else if (Scenes.Load(asset) != null) AddSunAndEye(options);
        else throw new PreviewException($"'{asset}' cannot be loaded.");
        // The usual 0.2 seconds make four frames of 0.05 each.
        for (var seconds = 0f; seconds < (options.Seconds ?? UsualSeconds); seconds += FrameSeconds) FrameLoop.RunFrame(FrameSeconds);
        host.SaveShot(options.Output);
        FrameLoop.RunFrame(FrameSeconds);
        Console.WriteLine($"{host.Counts.Triangles} triangles in {host.Counts.Calls} draw calls");
    }

    /// <summary>Over the colours of the land, since most panels let it shine through.</summary>
    static void ShowPanel(string asset, PreviewOptions options)
    {
        var land = new SceneObject("land").Add<Camera>();
        land.Clear = EClear.Color;
        land.Background = Palette.Of("grass");
        // With an empty mask the camera draws no objects and only fills the window with its
        // colour.
        land.CullingMask = 0;
        new SceneObject("uicamera").Add<UiCamera>();
        var canvas = new SceneObject("Canvas") { Layer = ELayer.UI };
        canvas.Add<Canvas>();
        new Subjects(options).Template(asset).Instantiate(canvas).Active = true;
    }

    static void ShowInGame(string asset, PreviewOptions options)
    {
        // The box is 1 high and lowered by half of that, so that its top lies at height 0, where
        // the subjects stand.
        var land = new MeshBuilder { Color = Palette.Of("grass"), Place = Matrix4x4.CreateTranslation(0, -0.5f, 0) }.Box(new Vector3(800, 1, 800));
        var ground = new SceneObject("ground").Add<MeshRenderer>();
        ground.Mesh = land.ToMesh();
        ground.CastsShadows = false;
        var subjects = new Subjects(options);
        foreach (var place in gamePlaces)
        {
            var subject = subjects.Show(asset);
            if (options.Over is { } clip) new FigurePlayer(subject, clip, subjects, options).Show(0);
            // The copy at the origin keeps its heading, as the player's own seen from behind; the
            // others are turned by 200 degrees, nearly towards the camera.
            subject.Transform.SetPositionAndRotation(place, Maths.Euler(0, place == Vector3.Zero ? 0 : 200, 0));
        }
        AddSunAndEye(options);
    }

    static void AddSunAndEye(PreviewOptions options)
    {
        if (Light.Main == null) new SceneObject("sun").Add<Light>().Transform.Euler = new Vector3(50, 30, 0);
        // Unless a viewpoint was asked for, a camera that already runs is kept, with its own place
        // and field of view.
        if (options.From == null && Camera.Running.Count > 0) return;
        // The list is copied before the walk, since switching a camera off may change
        // Camera.Running.
        foreach (var own in Camera.Running.Where(static c => c.CullingMask != 0).ToList()) own.Enabled = false;
        var camera = new SceneObject("eye") { Tag = ETag.MainCamera }.Add<Camera>();
        camera.FieldOfView = options.Field;
        camera.Far = 3000;
        camera.Transform.SetPositionAndRotation(options.From ?? gameEye, Maths.Euler(new Vector3(options.Look ?? gameLook, 0)));
    }
}
