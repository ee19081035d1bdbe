using System.Numerics;
using Tavrin.App;
using Tavrin.Bench;
using Tavrin.Character;

// What the local player's actor, rig and camera add to a frame of Training: standing, and sprinting in a circle.
const int frames = 600;

using var range = new TrainingRun();
var actor = CharacterManager.GetLocalCharacter()!.Actor;
var rig = actor.playerController!;
TrainingRun.Hud.Active = false;
actor.Transform.Position = new Vector3(100, 0.1f, 45);
// Until the compiler has done its best, unoptimised code allocates.
Calls.Measure(frames, Sprint);

var sprinting = Calls.Measure(frames, Sprint);
var sprintingFrames = CountAllocating(Sprint);
actor.ResetSpeed();
var standing = Calls.Measure(frames, TrainingRun.Run);
var standingFrames = CountAllocating(TrainingRun.Run);
actor.Enabled = rig.Enabled = rig.m_CamControl!.Enabled = false;
var without = Calls.Measure(frames, TrainingRun.Run);
var framesWithout = CountAllocating(TrainingRun.Run);

Console.WriteLine($"A frame of Training without them, and without the HUD: {without.Nanoseconds / 1e6:0.000} ms");
TrainingRun.Report("Standing", standing, without, " (goal: under 0.1 ms, and no bytes)");
TrainingRun.Report("Sprinting", sprinting, without);
Console.WriteLine($"Of {frames} frames, so many allocate: {sprintingFrames} sprinting (each step starts a sound), {standingFrames} standing, {framesWithout} without them");

// The means above also hold what others allocate at long intervals. This tells whether it is every frame.
int CountAllocating(Action<int> run) => Enumerable.Range(0, frames).Count(_ =>
{
    var before = GC.GetAllocatedBytesForCurrentThread();
    run(1);
    return GC.GetAllocatedBytesForCurrentThread() > before;
});

void Sprint(int count)
{
    for (var i = 0; i < count; i++)
    {
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(10, 0));
        EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_MOVE, Vector2.UnitY, true);
        TrainingRun.Run(1);
    }
}
