/*
 * Draws the island and the shooting range in a window, prints what their views cost and turns a
 * view over budget into exit code 1. Open loads a map and makes the camera; Look aims it, draws a
 * frame and returns the triangles. The host's counts are those of the last frame, so CheckCounts
 * has to follow the frame it judges. Quality settings outlive each step, so steps that turn
 * shadows on turn them off again.
 */
using System.Numerics;
using Tavrin.App;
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
        ("Tail Fort", new(240, 1050), new(-46, 26, -72)), ("Wood", new(420, 860), new(-30, 2.2f, -24)), ("River", new(815, 620), new(-32, 3, 14)),
        ("Fields", new(560, 640), new(20, 5, -30)),
    ];

    /// <summary>Where players walk: x and z, the floor's height above the ground, and the way they face.</summary>
    static readonly (string Name, Vector2 Point, float Floor, float Yaw)[] streets =
    [
        ("square", new(853, 742), 0, -15), ("market", new(846, 768), 0, 165), ("street", new(896, 760), 0, 270), ("kitchen", new(837.5f, 784), 0.2f, -15),
        ("bedroom", new(838.5f, 784), 4.2f, -35), ("barn", new(893, 775), 0.2f, 90), ("tower", new(866, 771.6f), 0.2f, -30), ("hut", new(808, 745.5f), 0.2f, 0),
        ("quay", new(776, 420), 0, 170), ("farmyard", new(492, 535), 0, -10), ("orchard", new(1160, 862), 0, 5), ("fair", new(1140, 585), 0, -20),
        ("summit", new(570, 958), 0, 0), ("timber yard", new(900, 1025), 0, 10), ("baths", new(1110, 1205), 0, 5), ("beak", new(1342, 1178), 0, 85),
        ("fort", new(240, 1024), 0, 0), ("road", new(862, 860), 0, 30), ("meadow", new(960, 790), 0, 250), ("beach", new(1300, 700), 0, 20),
        ("wheat", new(934, 872), 0, 215), ("cabbages", new(820, 890), 0, 190), ("sunflowers", new(985, 570), 0, 320), ("lavender", new(1031, 707), 0, 60), ("hay", new(1240, 672), 0, 10),
    ];

    /// <summary>
    /// Replaced by each Open, which therefore has to come before any view of a map.
    /// </summary>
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
        Quality.ShaderDetail = 300;
        Open("BirdIsland");
        AddWheelAndBananas();
        // The deck and the airship are measured in this state and with the terrain set low; both
        // are switched before the first view from the ground.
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
        // Ground below zero counts as zero, so an eye stays above the water: at a depth of 4 m,
        // 2.2 m gives a height of 2.2 and not -1.8.
        Vector3 Above(Vector2 point, float metres) => new(point.X, MathF.Max(0, ground.HeightAt(point)) + metres, point.Y);
        foreach (var (name, center, eye) in places)
        {
            MeasureWorst(name, Above(center, 2.2f), pitch: 3);
            // The target is at most 11 m up and no higher than the eye's own offset: Bell Town is
            // seen from 19 m toward 11, the wood from 2.2 m toward 2.2.
            Photograph(name, Above(center + new Vector2(eye.X, eye.Z), eye.Y), Above(center, MathF.Min(eye.Y, 11)));
        }
        foreach (var (name, point, floor, yaw) in streets)
        {
            var eye = Above(point, floor + 2.2f);
            // The worst of eight directions gives the printed counts; the street's own yaw serves
            // only the picture below.
            LookAtWorst(eye, pitch: 3);
            Console.WriteLine($"{name,-20} {CheckCounts()}");
            Look(eye, pitch: 6, yaw);
            Save($"street {name}");
        }
        // A grid of ten by ten spots, 110 m apart, from 330 to 1320 on both axes. Spot 37 lies at
        // x 1100, z 660. Spots whose ground is not above zero are left out.
        MeasureAllOver(Enumerable.Range(0, 100).Select(static i => new Vector2(i % 10, i / 10) * 110 + new Vector2(330))
            .Where(point => ground.HeightAt(point) > 0).Select(point => Above(point, 2.2f)));
        MeasureShadows(Above(places[0].Center, 2.2f));
        MeasureFooting(ground, places.Select(place => Above(place.Center, 2.2f)));
        // Comes last on this map, as the narrow angle stays until Open makes another camera.
        camera.FieldOfView = ScopeDegrees;
        MeasureWorst("scope from Eyrie", new Vector3(600, 60, 970), pitch: 8);
    }

    /// <summary>In a battle the server spawns them.</summary>
    static void AddWheelAndBananas()
    {
        const string folder = "Assets/GameAssets/Env/BattleScene/";
        // The wheel's parts are placed relative to this point, while the banana markers below give
        // their places directly.
        var hub = new Vector3(1130, 25.3f, 640);
        foreach (var part in Assets.LoadBuiltIn<SceneObject>(RESOURCES_RES_NAME.COMMON_FERRISWHEEL)!.Transform.Children)
            Add(part.SceneObject.Name == "hub" ? "FerrisWheel/FerrisWheelView" : "FerrisWheel/FerrisWheelCarriage", hub + part.Position);
        foreach (var marker in Assets.LoadBuiltIn<SceneObject>("Common/Prefabs/Network/Manager/BananaTreeManager")!.Transform.Children)
            Add("BananaTree/BananaTreeModel", marker.Position);

        static void Add(string name, Vector3 place) => Assets.Load<SceneObject>($"{folder}{name}.prefab")!.Instantiate(place, Quaternion.Identity);
    }

    /// <summary>From each spot toward the middle of the island, where most is seen.</summary>
    void MeasureAllOver(IEnumerable<Vector3> eyes)
    {
        // With x before z the angle is a yaw counted from the z axis: from (330, 800) it is
        // atan2(470, 0), or 90 degrees.
        int LookInland(Vector3 eye) => Look(eye, pitch: 3, MathF.Atan2(800 - eye.X, 800 - eye.Z) * Maths.ToDegrees);
        foreach (var eye in eyes.OrderByDescending(LookInland).Take(4))
        {
            // Ranking has drawn all the spots, so this one is drawn again to make the counts its
            // own.
            LookInland(eye);
            Console.WriteLine($"{$"from {eye.X}, {eye.Z}",-20} {CheckCounts()}");
        }
    }

    /// <summary>As the game's levels with shadows set them. The counts include what is drawn for the sun.</summary>
    void MeasureShadows(Vector3 eye)
    {
        Quality.ShadowResolution = 2048;
        Quality.ShadowDistance = 50;
        // Only the pass with shadows off is held to the budget; the others are just printed.
        foreach (var shadows in Enum.GetValues<EShadows>())
        {
            Quality.Shadows = shadows;
            MeasureWorst($"  shadows {shadows}", eye, pitch: 5);
        }
        Quality.Shadows = EShadows.Off;
    }

    /// <summary>How far the ground that is drawn lies off the true one, under the feet of figures before the fog has half hidden them.</summary>
    void MeasureFooting(Terrain ground, IEnumerable<Vector3> eyes)
    {
        const float seenMetres = 300;
        var renderer = Scenes.FindComponent<TerrainRenderer>()!;
        List<float> errors = [];
        List<SceneryPiece> patches = [];
        foreach (var (eye, yaw) in eyes.SelectMany(static eye => Enumerable.Range(0, 4).Select(i => (eye, i * 90))))
        {
            camera.Transform.SetPositionAndRotation(eye, Maths.Euler(0, yaw, 0));
            // The list is reused for all views, and patches left from the last one would be
            // measured again.
            patches.Clear();
            renderer.Choose(SceneryView.Of(camera, ELayer.Terrain), patches);
            // Takes the vertices as whole triangles, three in a row, with positions in the world.
            foreach (var corners in patches.SelectMany(static patch => patch.Mesh.Vertices.Chunk(3)))
            {
                var middle = (corners[0] + corners[1] + corners[2]) / 3;
                // The y of the cross product is twice the area that the triangle covers seen from
                // above. A flat one with two legs of 2 m gives 4, an upright one 0.
                var isSkirt = MathF.Abs(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Y) < 0.01f;
                // Keeps triangles whose middle is between 150 and 300 m from the eye.
                if (!isSkirt && Vector3.Distance(middle, eye) is > seenMetres / 2 and < seenMetres) errors.Add(MathF.Abs(middle.Y - ground.HeightAt(new Vector2(middle.X, middle.Z))));
            }
        }
        errors.Sort();
        // Reads by position from the sorted list: of 1,000 errors, those at 500, 990 and 999.
        Console.WriteLine($"the ground under far figures is off by {errors[errors.Count / 2]:0.00} m, once in 100 by {errors[errors.Count * 99 / 100]:0.00}, at worst by {errors[^1]:0.00}");
    }

    /// <summary>For the sheet in the docs: with the shadows of a graphics card.</summary>
    void Photograph(string name, Vector3 eye, Vector3 target)
    {
        camera.Transform.SetPositionAndRotation(eye, Maths.LookRotation(target - eye, Vector3.UnitY));
        RunFrame();
        // Judged before the shadows go on, so a picture's view can break the budget too, even when
        // no picture is saved.
        Console.WriteLine($"{"  its picture",-20} {CheckCounts()}");
        if (pictures == null) return;
        Quality.Shadows = EShadows.Soft;
        Quality.ShadowResolution = 4096;
        Quality.ShadowDistance = 150;
        Save(name);
        // Left on, shadows would exempt the views that follow from the budget.
        Quality.Shadows = EShadows.Off;
    }

    string CheckCounts()
    {
        // Shadows add triangles and calls of their own, so the limits hold only without them.
        // Exactly 32,500 triangles still pass.
        var isOver = Quality.Shadows == EShadows.Off && (host.Counts.Triangles > MostTriangles || host.Counts.Calls > MostCalls);
        // Once set it stays set, so one view over budget decides the exit code whatever follows.
        isOverBudget |= isOver;
        return $"{host.Counts.Triangles,6} triangles {host.Counts.Calls,4} calls{(isOver ? " OVER" : "")}";
    }

    void MeasureRange()
    {
        Open("ShootingRange");
        MeasureShadows(new Vector3(100, 2.2f, 24));
    }

    void Open(string map)
    {
        var time = Clock.Milliseconds(() =>
        {
            Scenes.Load($"Assets/GameAssets/Maps/{map}.scene");
            camera = new SceneObject("FpCamera").Add<Camera>();
            camera.FieldOfView = OnFootDegrees;
            // One distance for each of the 32 layers, by index: terrain is drawn up to 1,000 m
            // away, the rest up to 400.
            camera.LayerCullDistances = [.. Enumerable.Range(0, 32).Select(static layer => layer == (int)ELayer.Terrain ? 1000f : 400)];
            // Within the timing, so that work left until the first drawing counts as loading.
            RunFrame();
        });
        Console.WriteLine($"client: {map} loaded and first drawn in {time:0} ms");
    }

    /// <summary>Looks all around, and reports the direction with the most triangles.</summary>
    void MeasureWorst(string name, Vector3 eye, float pitch)
    {
        // Leaves the camera on the worst direction, which the timed frames below then draw again
        // and again.
        LookAtWorst(eye, pitch);
        var (time, bytes) = Clock.Median(11, RunFrame);
        var (thread, process) = Clock.Busy(40, RunFrame);
        Console.WriteLine($"{name,-20} {CheckCounts()} {bytes,4} bytes {time,5:0.0} ms; busy {thread,4:0.0} ms here, {process,5:0.0} in all");
        Save($"worst {name}");
    }

    void Save(string name)
    {
        if (pictures == null) return;
        host.SaveShot(Path.Combine(pictures, $"{name}.png"));
        // Photograph changes the shadows just before it saves and resets them right after; this is
        // the frame drawn with them.
        RunFrame();
    }

    /// <summary>
    /// Tries eight directions, 45 degrees apart, and draws the winner once more. Without that ninth
    /// frame the camera and the counts would be those of 315 degrees. Of equal directions the first
    /// wins.
    /// </summary>
    int LookAtWorst(Vector3 eye, float pitch) => Look(eye, pitch, Enumerable.Range(0, 8).Select(static i => i * 45).MaxBy(yaw => Look(eye, pitch, yaw)));

    int Look(Vector3 eye, float pitch, float yaw)
    {
        camera.Transform.SetPositionAndRotation(eye, Maths.Euler(pitch, yaw, 0));
        RunFrame();
        return host.Counts.Triangles;
    }

    static void RunFrame() => FrameLoop.RunFrame(1 / 60.0);
}
