using Tavrin.Engine;

namespace Tavrin.Scripting;

/// <summary>Gives the scripts their frames and steps, by the module "frame", and releases what they have let go.</summary>
public sealed class ScriptLoop : Component
{
    ScriptState? state;
    ScriptFunction? runFrame, runLateFrame, runStep;

    public void Bind(ScriptState state)
    {
        this.state = state;
        using var frame = state.Require("frame")!;
        runFrame = frame.GetFunction("run_frame");
        runLateFrame = frame.GetFunction("run_late_frame");
        runStep = frame.GetFunction("run_step");
    }

    /// <summary>Leaves the scripts alone from now on.</summary>
    public void Unbind()
    {
        state = null;
        runFrame?.Dispose();
        runLateFrame?.Dispose();
        runStep?.Dispose();
    }

    protected override void OnFixedStep()
    {
        if (state != null) runStep!.Call(Time.FixedDelta);
    }

    protected override void OnFrame()
    {
        if (state == null) return;
        runFrame!.Call(Time.Delta, Time.RealDelta);
        state.Collect();
    }

    protected override void OnLateFrame()
    {
        if (state == null) return;
        runLateFrame!.Call();
        state.Collect();
    }
}
