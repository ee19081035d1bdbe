using System.Numerics;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;

namespace Tavrin.Preview;

/// <summary>A scene or a panel, as the game's window shows it.</summary>
static class WindowShot
{
    const float FrameSeconds = 0.05f;
    const float UsualSeconds = 0.2f;

    public static readonly Vector2 UsualSize = new(1600, 900);

    public static bool Suits(string asset) => AssetFormats.Of(asset) is SceneFormat || IsPanel(asset);

    public static bool IsPanel(string asset) => AssetFormats.Of(asset) is TemplateFormat && Assets.Load<SceneObject>(asset)?.Rect != null;

    public static void Save(DesktopHost host, string asset, PreviewOptions options)
    {
        if (IsPanel(asset)) ShowPanel(asset, options);
        else ShowScene(asset, options);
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
        land.CullingMask = 0;
        new SceneObject("uicamera").Add<UiCamera>();
        var canvas = new SceneObject("Canvas") { Layer = ELayer.UI };
        canvas.Add<Canvas>();
        new Subjects(options).Template(asset).Instantiate(canvas).Active = true;
    }

    static void ShowScene(string asset, PreviewOptions options)
    {
        if (Scenes.Load(asset) == null) throw new PreviewException($"'{asset}' cannot be loaded.");
        if (Light.Main == null) new SceneObject("sun").Add<Light>().Transform.Euler = new Vector3(50, 30, 0);
        if (options.From == null && Camera.Running.Count > 0) return;
        foreach (var own in Camera.Running.Where(static c => c.CullingMask != 0).ToList()) own.Enabled = false;
        var camera = new SceneObject("eye") { Tag = ETag.MainCamera }.Add<Camera>();
        camera.FieldOfView = options.Field;
        camera.Far = 3000;
        camera.Transform.SetPositionAndRotation(options.From ?? new Vector3(0, 2.2f, -4.2f), Maths.Euler(new Vector3(options.Look ?? Vector2.Zero, 0)));
    }
}
