namespace Tavrin.Engine;

/// <summary>The components that get steps and frames. What appears during a pass joins in from the next one.</summary>
static class Callbacks
{
    static readonly CallbackPass steps = new(ECallbacks.FixedStep, static c => c.OnFixedStep());
    static readonly CallbackPass frames = new(ECallbacks.Frame, static c => c.OnFrame());
    static readonly CallbackPass lateFrames = new(ECallbacks.LateFrame, static c => c.OnLateFrame());
    static readonly CallbackPass debugGuis = new(ECallbacks.DebugGui, static c => c.OnDebugGui());
    /// <summary>Enabled, but not started yet.</summary>
    static readonly List<Component> starts = [];

    static Callbacks() => Statics.OnReset(() =>
    {
        steps.Clear();
        frames.Clear();
        lateFrames.Clear();
        debugGuis.Clear();
        starts.Clear();
    });

    public static void Add(Component component)
    {
        var callbacks = component.Type.Callbacks;
        if (callbacks == ECallbacks.None) return;
        if ((callbacks & ECallbacks.Start) == 0) component.State |= EComponentState.Started;
        else if (!component.HasStarted) starts.Add(component);
        steps.Add(component, callbacks);
        frames.Add(component, callbacks);
        lateFrames.Add(component, callbacks);
        debugGuis.Add(component, callbacks);
    }

    public static void RunSteps() => Run(steps);

    public static void RunFrames() => Run(frames);

    public static void RunLateFrames() => Run(lateFrames);

    public static void RunDebugGuis() => debugGuis.Run(debugGuis.Count);

    static void Run(CallbackPass pass)
    {
        // Counted before the starts: what a start creates has not started itself yet.
        var count = pass.Count;
        RunStarts();
        pass.Run(count);
    }

    static void RunStarts()
    {
        var count = starts.Count;
        for (var i = 0; i < count; i++)
        {
            // One that is disabled by now is listed again when it is enabled.
            var component = starts[i];
            if (!component.IsRunning || component.HasStarted) continue;
            component.State |= EComponentState.Started;
            try
            {
                component.OnStart();
            }
            catch (Exception error)
            {
                EngineLog.Error(error, component);
            }
        }
        starts.RemoveRange(0, count);
    }
}
