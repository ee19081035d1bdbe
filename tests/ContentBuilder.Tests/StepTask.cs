/*
 * A task for tests of behaviour trees that runs for a set number of frames, then succeeds or fails
 * as told, and writes "+name" and "-name" to a list shared by all its instances.
 */
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>Takes some frames, and notes its start and its end.</summary>
public sealed class StepTask : BehaviourTask
{
    /// <summary>
    /// Entries stay from one run to the next, since nothing here clears them.
    /// </summary>
    public static readonly List<string> Trace = [];

    public SharedInt Name = new();
    public int Frames = 1;
    public bool Fails;

    int ticks;

    protected override void OnStart()
    {
        ticks = 0;
        Trace.Add($"+{Name.Value}");
    }

    /// <summary>
    /// With Frames = 3 it is Running twice and ends on the third update; with 1 or less it ends on
    /// the first.
    /// </summary>
    protected override ETaskStatus OnUpdate() => ++ticks < Frames ? ETaskStatus.Running : SuccessIf(!Fails);

    protected override void OnEnd() => Trace.Add($"-{Name.Value}");
}
