using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Render;

namespace Tavrin.Bench;

/// <summary>Triangles, draw calls and time of the views that cost most, at 1280 × 720.</summary>
sealed class Views(DesktopHost host, string? pictures)
{
    const float OnFootDegrees = 55, ScopeDegrees = 14;

    static readonly (string Name, Vector2 Place)[] places =
    [
        ("Bell Town", new(850, 760)), ("Harbour", new(780, 430)), ("Old mill", new(490, 570)), ("Orchard", new(1160, 900)), ("Fairground", new(1140, 600)),
        ("Eyrie", new(570, 990)), ("Sawmill", new(900, 1060)), ("Springs", new(1110, 1240)), ("Lighthouse", new(1370, 1180)), ("Tail Fort", new(240, 1050)),
        ("Wood", new(420, 860)),
    ];

    Camera camera = null!;

    /// <param name="gameContent">Where the shooting range lies.</param>
    public static int Measure(string gameContent, string? pictures) => DesktopHost.Run(new DesktopOptions { Width = 1280, Height = 720 }, "Bench", host =>
    {
        var views = new Views(host, pictures);
        views.MeasureIsland();
        Assets.Source = new LooseFolder(gameContent);
        views.MeasureRange();
        FrameLoop.Quit();
    });

    void MeasureIsland()
    {
        // As the game sets it without a graphics card.
        Quality.Shadows = EShadows.Off;
        Open("Island");
        SurvivalFogManager.PlayerStateChange((int)EStateType.Ready);
        TerrainManager.ChangeState(isHigh: false);
        MeasureWorst("deck", new Vector3(705, 242, 558), pitch: 25);
        MeasureWorst("airship", new Vector3(500, 300, 700), pitch: 35);
        SurvivalFogManager.PlayerStateChange((int)EStateType.Alive);
        TerrainManager.ChangeState(isHigh: true);
        var ground = Scenes.FindComponent<TerrainCollider>()!.Terrain!;
        foreach (var (name, place) in places) MeasureWorst(name, new Vector3(place.X, ground.HeightAt(place) + (name == "Wood" ? 2 : 10), place.Y), pitch: 5);
        camera.FieldOfView = ScopeDegrees;
        MeasureWorst("scope from Eyrie", new Vector3(570, 68, 990), pitch: 8);
    }

    void MeasureRange()
    {
        Open("ShootingRange");
        // As the game's levels with shadows set them.
        Quality.ShadowResolution = 2048;
        Quality.ShadowDistance = 50;
        foreach (var shadows in Enum.GetValues<EShadows>())
        {
            Quality.Shadows = shadows;
            MeasureWorst($"range, shadows {shadows}", new Vector3(100, 2.2f, 24), pitch: 5);
        }
    }

    void Open(string map)
    {
        var time = Clock.Milliseconds(() =>
        {
            Scenes.Load($"Assets/GameAssets/Maps/{map}.scene");
            camera = new SceneObject("FpCamera").Add<Camera>();
            camera.FieldOfView = OnFootDegrees;
            camera.LayerCullDistances = [.. Enumerable.Range(0, 32).Select(static layer => layer == (int)ELayer.Terrain ? 1000f : 400)];
            RunFrame();
        });
        Console.WriteLine($"client: {map} loaded and first drawn in {time:0} ms");
    }

    /// <summary>Looks all around, and reports the direction with the most triangles.</summary>
    void MeasureWorst(string name, Vector3 eye, float pitch)
    {
        var worst = Enumerable.Range(0, 8).Select(static i => i * 45).MaxBy(yaw => Look(eye, pitch, yaw));
        Look(eye, pitch, worst);
        var (time, bytes) = Clock.Median(11, RunFrame);
        var (thread, process) = Clock.Busy(20, RunFrame);
        Console.WriteLine($"{name,-20} {host.Counts.Triangles,6} triangles {host.Counts.Calls,4} calls {bytes,4} bytes {time,5:0.0} ms; busy {thread,4:0.0} ms here, {process,5:0.0} in all");
        if (pictures == null) return;
        host.SaveShot(Path.Combine(pictures, $"{name}.png"));
        RunFrame();
    }

    int Look(Vector3 eye, float pitch, float yaw)
    {
        camera.Transform.SetPositionAndRotation(eye, Maths.Euler(pitch, yaw, 0));
        RunFrame();
        return host.Counts.Triangles;
    }

    static void RunFrame() => FrameLoop.RunFrame(1 / 60.0);
}
