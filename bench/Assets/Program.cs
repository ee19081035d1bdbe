/*
 * Times two pairs: instantiating a template against building the same 200 objects by hand, and a
 * frame with 1,000 spinners among 10,000 objects against rotating them in a loop. Build fills both
 * the template and the handmade machine, so the pair differs only in how it is made. Measure gives
 * a median, and Print sets it beside its rival and the goal.
 */
using System.Diagnostics;
using System.Numerics;
using Tavrin.Bench;
using Tavrin.Engine;

// Copying a template beside building the same by hand, and frame callbacks beside the same work in a plain loop.
const int parts = 200;
var template = SceneObject.NewTemplate("machine");
Build(template);
SceneObject? made = null;
// The second lambda destroys what the first made, outside the timed span, so the scene does not
// grow by 200 objects a run.
var byHand = Measure(() => Build(made = new SceneObject("machine")), () => made!.DestroyNow());
var copied = Measure(() => made = template.Instantiate(), () => made!.DestroyNow());
Print($"Copying a template of {parts} objects", copied, "building them by hand", byHand, goal: 3);

// 9,000 idle objects and 1,000 spinners make the 10,000 that the printed line names.
for (var i = 0; i < 9000; i++) new SceneObject("idle").Add<Part>();
var spinners = new Transform[1000];
for (var i = 0; i < spinners.Length; i++) spinners[i] = new SceneObject("spinner").Add<Spinner>().Transform;
var looped = Measure(() =>
{
    foreach (var spinner in spinners) spinner.Rotate(Vector3.UnitY, 90 * Time.Delta);
});
var called = Measure(() => FrameLoop.RunFrame(1.0 / 60));
Print($"A frame with {spinners.Length} turning objects of 10000", called, "a loop", looped, goal: 2);

static void Build(SceneObject root)
{
    var group = root;
    for (var i = 1; i < parts; i++)
    {
        var o = new SceneObject("part", group);
        o.Transform.LocalPosition = new Vector3(i, 0, 0);
        o.Tag = ETag.Metal;
        var part = o.Add<Part>();
        (part.Weight, part.Label, part.Size, part.Owner) = (i, "part", Vector3.One, root);
        o.Add<Lever>().IsOn = true;
        // Each tenth object becomes the parent of the next ten. Objects 1 to 10 hang on the root,
        // 11 to 20 on object 10, and 191 to 199 end up 20 levels deep.
        if (i % 10 == 0) group = o;
    }
}

static void Print(string what, double time, string other, double otherTime, double goal) =>
    Console.WriteLine($"{what}: {time:0.0} µs, {other}: {otherTime:0.0} µs, {time / otherTime:0.00}x (goal: at most {goal}x)");

// The median of many runs, in microseconds.
static double Measure(Action run, Action? clean = null)
{
    // All three rounds write to the same array, so only the last one counts and the first two are
    // warm-up.
    var times = new double[2000];
    for (var round = 0; round < 3; round++)
    {
        for (var i = 0; i < times.Length; i++)
        {
            var start = Stopwatch.GetTimestamp();
            run();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            clean?.Invoke();
        }
        Thread.Sleep(150); // the compiler's second pass
    }
    Array.Sort(times);
    return times[times.Length / 2];
}
