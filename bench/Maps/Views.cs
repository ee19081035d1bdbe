using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Render;
using Tavrin.World;

namespace Tavrin.Bench;

/// <summary>Triangles, draw calls and time of the views that cost most, at 1280 × 720.</summary>
sealed class Views(DesktopHost host, string? pictures)
{
    const float OnFootDegrees = 55, ScopeDegrees = 14;

    /// <summary>The map's half of a frame's 65,000 triangles. The other is for characters, goods and effects.</summary>
    const int MostTriangles = 32_500, MostCalls = 500;

    /// <summary>Each place with where its picture is taken from, counted from its centre, and how high above the ground.</summary>
    static readonly (string Name, Vector2 Center, Vector3 Eye)[] places =
    [
        ("Bell Town", new(850, 760), new(-52, 19, -34)), ("Harbour", new(780, 430), new(-40, 18, -104)), ("Old mill", new(490, 570), new(14, 20, -66)),
        ("Orchard", new(1160, 900), new(44, 22, -62)), ("Fairground", new(1140, 600), new(-44, 22, -98)), ("Eyrie", new(570, 990), new(34, 22, -58)),
        ("Sawmill", new(900, 1060), new(-24, 14, -66)), ("Springs", new(1110, 1240), new(70, 22, 44)), ("Lighthouse", new(1370, 1180), new(-62, 14, -26)),
        ("Tail Fort", new(240, 1050), new(-46, 26, -72)), ("Wood", new(420, 860), new(-20, 2.2f, -20)), ("River", new(815, 620), new(-32, 3, 14)),
        ("Fields", new(560, 640), new(20, 5, -30)),
    ];

    Camera camera = null!;
    bool isOverBudget;

    public static int Measure(string? pictures) => DesktopHost.Run(new DesktopOptions { Width = 1280, Height = 720 }, "Bench", host =>
    {
        var views = new Views(host, pictures);
        views.MeasureIsland();
        views.MeasureRange();
        FrameLoop.Quit(views.isOverBudget ? 1 : 0);
    });

    void MeasureIsland()
    {
        // As the game sets it without a graphics card.
        Quality.Shadows = EShadows.Off;
        Open("BirdIsland");
        SurvivalFogManager.PlayerStateChange((int)EStateType.Ready);
        TerrainManager.ChangeState(isHigh: false);
        MeasureWorst("deck", new Vector3(690, 242.2f, 540), pitch: 10);
        Photograph("Deck", new Vector3(640, 268, 478), new Vector3(700, 232, 560));
        ScenesBronObj.HideSceneBorn();
        MeasureWorst("airship", new Vector3(500, 300, 500), pitch: 35);
        Photograph("Air", new Vector3(760, 300, 330), new Vector3(850, 0, 760));
        SurvivalFogManager.PlayerStateChange((int)EStateType.Alive);
        TerrainManager.ChangeState(isHigh: true);
        var ground = Scenes.FindComponent<TerrainCollider>()!.Terrain!;
        Vector3 Above(Vector2 point, float metres) => new(point.X, MathF.Max(0, ground.HeightAt(point)) + metres, point.Y);
        foreach (var (name, center, eye) in places)
        {
            MeasureWorst(name, Above(center, 2.2f), pitch: 3);
            Photograph(name, Above(center + new Vector2(eye.X, eye.Z), eye.Y), Above(center, MathF.Min(eye.Y, 11)));
        }
        camera.FieldOfView = ScopeDegrees;
        MeasureWorst("scope from Eyrie", new Vector3(600, 60, 970), pitch: 8);
    }

    /// <summary>For the sheet in the docs: with the shadows of a graphics card.</summary>
    void Photograph(string name, Vector3 eye, Vector3 target)
    {
        camera.Transform.SetPositionAndRotation(eye, Maths.LookRotation(target - eye, Vector3.UnitY));
        RunFrame();
        Console.WriteLine($"{"  its picture",-20} {CheckCounts()}");
        if (pictures == null) return;
        Quality.Shadows = EShadows.Soft;
        Quality.ShadowResolution = 4096;
        Quality.ShadowDistance = 150;
        host.SaveShot(Path.Combine(pictures, $"{name}.png"));
        RunFrame();
        Quality.Shadows = EShadows.Off;
    }

    string CheckCounts()
    {
        var isOver = Quality.Shadows == EShadows.Off && (host.Counts.Triangles > MostTriangles || host.Counts.Calls > MostCalls);
        isOverBudget |= isOver;
        return $"{host.Counts.Triangles,6} triangles {host.Counts.Calls,4} calls{(isOver ? " OVER" : "")}";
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
        Console.WriteLine($"{name,-20} {CheckCounts()} {bytes,4} bytes {time,5:0.0} ms; busy {thread,4:0.0} ms here, {process,5:0.0} in all");
        if (pictures == null) return;
        host.SaveShot(Path.Combine(pictures, $"worst {name}.png"));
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
