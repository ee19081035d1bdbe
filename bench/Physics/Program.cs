/*
 * Times the engine's ray cast against the library's over the same 100,000 rays, then counts the
 * rays that slip through the ground. The seed comes before the boxes and rays are drawn, so these
 * repeat from run to run. Measure keeps the best time of twelve rounds for each side, and similar
 * hit counts show that both did the same work.
 */
using System.Diagnostics;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Bench;

// Rays among 40,000 triangles and 5,000 boxes, against the ray cast of the physics library with the same filter.
const int rays = 100_000;
const float length = 200;

Randoms.Seed(1);
var mesh = Landscape.Ground();
var boxes = Landscape.Boxes(5000);
Landscape.Fill(mesh, boxes);
using var library = new LibraryWorld(mesh, boxes);

var ways = new (Vector3 From, Vector3 Direction)[rays];
for (var i = 0; i < rays; i++)
{
    var direction = Randoms.OnSphere();
    // Flattened rays run along the ground and past more boxes. Normalizing afterwards keeps the
    // length in metres.
    direction.Y *= 0.2f;
    ways[i] = (new Vector3(Randoms.Range(-400f, 400f), Randoms.Range(1f, 20f), Randoms.Range(-200f, 200f)), Vector3.Normalize(direction));
}

var own = (Microseconds: double.MaxValue, Hits: 0);
var theirs = own;
// Taking turns spreads a slow spell of the machine over both sides.
for (var round = 0; round < 12; round++)
{
    Measure(way => Physics.Raycast(way.From, way.Direction, length, Landscape.Layers), ref own);
    Measure(way => library.Raycast(way.From, way.Direction, length), ref theirs);
}
Console.WriteLine($"{"",-24}{"µs a ray",10}{"hits",10}{"through an edge",18}");
Print("this engine", own, Slips((from, down) => Physics.Raycast(from, down, length)));
Print("physics library", theirs, Slips((from, down) => library.Raycast(from, down, length)));
Console.WriteLine($"{theirs.Microseconds / own.Microseconds:0.0} times as fast");

void Measure(Func<(Vector3 From, Vector3 Direction), bool> cast, ref (double Microseconds, int Hits) best)
{
    var hits = 0;
    var start = Stopwatch.GetTimestamp();
    foreach (var way in ways)
        if (cast(way)) hits++;
    best = (Math.Min(best.Microseconds, Stopwatch.GetElapsedTime(start).TotalMicroseconds / rays), hits);
}

// Straight down onto the corners and edges of the ground, where every ray must meet something.
static int Slips(Func<Vector3, Vector3, bool> cast)
{
    // The ground's cells are 4 metres wide and the steps 1 metre. Of the 16 points in a cell, 1 is
    // a corner, 6 lie on its sides and 3 on the diagonal between its triangles. The outer border
    // is left out.
    var slips = 0;
    for (var x = -399; x < 400; x++)
        for (var z = -199; z < 200; z++)
            if (!cast(new Vector3(x, 100, z), -Vector3.UnitY)) slips++;
    return slips;
}

static void Print(string name, (double Microseconds, int Hits) cast, int slips) =>
    Console.WriteLine($"{name,-24}{cast.Microseconds,10:0.00}{cast.Hits,10}{slips,18}");
