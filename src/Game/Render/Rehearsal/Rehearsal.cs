using System.Diagnostics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>
/// A driver compiles a shader when it first draws with it, and again for every other blending: some 50 ms each without a
/// graphics card. So all that a battle can show is drawn once, unseen, while the player waits for it.
/// </summary>
public sealed class Rehearsal : MonoSingleton<Rehearsal>
{
    const double MillisecondsPerFrame = 20;

    readonly Queue<Action> steps = [];
    RehearsalStage stage = null!;

    /// <summary>Draws a few looks in each frame from now on. Those that the driver knows already cost next to nothing.</summary>
    /// <param name="playMode">An <see cref="EPlayMode"/>.</param>
    public static void Begin(int playMode)
    {
        if (Graphics.Device != null) instance.Plan((EPlayMode)playMode);
    }

    /// <summary>The maps are loaded: draws what is left, and their own textures, which the driver must first take over.</summary>
    public static void Finish()
    {
        if (Graphics.Device == null) return;
        instance.PlanTextures();
        instance.Work(double.PositiveInfinity);
    }

    protected override void OnCreated() => stage = new RehearsalStage(SceneObject);

    protected override void OnLateFrame() => Work(MillisecondsPerFrame);

    void Work(double milliseconds)
    {
        var start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < milliseconds && steps.TryDequeue(out var step))
        {
            stage.SetOpen(true);
            step();
        }
        stage.SetOpen(steps.Count > 0);
    }

    void Plan(EPlayMode mode)
    {
        steps.Clear();
        Plan(Look.OfBattles(), isDark: false);
        steps.Enqueue(() => stage.DrawSky(hasVeil: false));
        steps.Enqueue(stage.DrawGlow);
        if (mode == EPlayMode.AgainstMode) Plan(Look.OfTheReborn(), isDark: false);
        if (mode != EPlayMode.SurvivalMode) return;
        Plan([.. Look.OfBattles(), Look.OfWall()], isDark: true);
        steps.Enqueue(() => stage.DrawSky(hasVeil: true));
    }

    void PlanTextures()
    {
        var materials = Scenes.FindComponents<MeshRenderer>(true).Select(static renderer => renderer.SharedMaterial).OfType<Material>();
        Plan(materials.Where(static material => material.MainTexture != null).Distinct().Select(static material => new Look(ELookShape.Model, material)), isDark: false);
    }

    void Plan(IEnumerable<Look> looks, bool isDark)
    {
        foreach (var look in looks) steps.Enqueue(() => stage.Draw(look, isDark));
    }
}
