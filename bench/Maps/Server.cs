/*
 * Measures the island as a server uses it: loading its colliders, moving figures over them and
 * finding ways. Measure loads the scene first, since the other steps query it, and closes it at
 * the end. Each step prints its own line.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Bench;

/// <summary>The island without a window.</summary>
static class Server
{
    const int Figures = 50;
    const float RunMetresPerSecond = 6;

    public static void Measure()
    {
        var before = GC.GetTotalMemory(forceFullCollection: true);
        // The ray's result is not used; casting it here counts whatever physics puts off until the
        // first query.
        var load = Clock.Milliseconds(static () =>
        {
            Scenes.Load("BirdIslandColliders");
            Physics.Raycast(new Vector3(800, 100, 800), -Vector3.UnitY, out _);
        });
        // Both readings force a collection, so the difference is what stays alive. The shift turns
        // bytes into units of 1,048,576.
        var megabytes = (GC.GetTotalMemory(forceFullCollection: true) - before) >> 20;
        Console.WriteLine($"server: {Scenes.FindComponents<Collider>().Count} colliders loaded in {load:0} ms, {megabytes} MB");
        MeasureWalking();
        MeasureWay("across the island", new Vector3(240, 19, 1050), new Vector3(1370, 5, 1180), Navigation.AllAreas);
        MeasureWay("over the bridge, dry", new Vector3(780, 3, 430), new Vector3(850, 6, 760), NavMeshAreaHelper.AnimalWalkingArea);
        MeasureWay("from land to the open sea, dry", new Vector3(850, 6, 760), new Vector3(20, 0, 20), NavMeshAreaHelper.AnimalWalkingArea);
        // Has the same ends as the first way, so only the permitted areas make the difference.
        MeasureWay("across the river, dry", new Vector3(240, 19, 1050), new Vector3(1370, 5, 1180), NavMeshAreaHelper.AnimalWalkingArea);
        Scenes.Close(Scenes.Active);
        Assets.UnloadUnused();
    }

    static void MeasureWalking()
    {
        var figures = new CharacterController[Figures];
        for (var i = 0; i < Figures; i++)
        {
            // Even figures gather closer to the middle than odd ones, so crowded and scattered
            // walkers are both measured.
            var around = new Vector2(800) + Randoms.InsideCircle() * (i % 2 == 0 ? 100 : 400);
            Navigation.SamplePosition(new Vector3(around.X, 6, around.Y), out var place, distance: 128);
            figures[i] = new SceneObject("figure").Add<CharacterController>();
            figures[i].Transform.SetPositionAndRotation(place + Vector3.UnitY * 1.1f, Maths.Euler(0, Randoms.Range(0, 360), 0));
        }
        // This result is dropped: the run warms up the code and lets the figures settle.
        Clock.Median(500, Tick);
        var (time, bytes) = Clock.Median(1000, Tick);
        Console.WriteLine($"a tick with {Figures} walking figures: {time:0.00} ms, {bytes} bytes");

        void Tick()
        {
            foreach (var figure in figures)
            {
                figure.Transform.Rotate(Vector3.UnitY, 0.3f);
                // The steady pull of 5 metres a second downward keeps a figure on falling ground.
                figure.Move((figure.Transform.Forward * RunMetresPerSecond - Vector3.UnitY * 5) * Time.FixedDelta);
            }
            FrameLoop.RunFrame(Time.FixedDelta);
        }
    }

    static void MeasureWay(string name, Vector3 from, Vector3 to, int areas)
    {
        var corners = new List<Vector3>();
        // The list is shared by all 60 runs and afterwards holds the way of the last.
        var (time, bytes) = Clock.Median(60, () => Navigation.CalculatePath(from, to, areas, corners));
        // Adds up the distances between neighbours: legs of 5 m and 6 m make 11 m.
        var metres = corners.Zip(corners.Skip(1), Vector3.Distance).Sum();
        Console.WriteLine($"a way {name}: {(corners.Count > 0 ? $"{metres:0} m, {corners.Count} corners" : "none")}, {time:0.00} ms, {bytes} bytes");
    }
}
