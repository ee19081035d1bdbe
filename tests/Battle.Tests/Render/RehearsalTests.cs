/*
 * Checks that Rehearsal draws the fog, the dark area and the glow a mode can need, and afterwards
 * puts the scene back. A BlindDevice notes the state at each render, and the test then looks for
 * the expected combinations and compares the scene with what it was before.
 */
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

public sealed class RehearsalTests
{
    static bool IsDark => Shaders.HasKeyword(TavrinLightingSettings.LIGHT_AREA_CIRCLE_KEYWORD);

    [Theory]
    [InlineData(EPlayMode.SurvivalMode, true)]
    [InlineData(EPlayMode.AgainstMode, false)]
    public void It_draws_the_air_and_the_glow_of_its_mode_and_leaves_the_scene_as_it_was(EPlayMode mode, bool hasDark)
    {
        TestBattle.Training();
        // With the fog off beforehand, a render with fog must be the rehearsal's doing, and the
        // return to no fog can be seen.
        Atmosphere.HasFog = false;
        var before = (Atmosphere.Sky, Light.Main, Renderer.Running.Length);
        var drawn = new List<(bool HasFog, bool IsDark, bool Glows)>();
        Graphics.Device = new BlindDevice { OnRender = () => drawn.Add((Atmosphere.HasFog, IsDark, GlowManager.instance.Count > 0)) };
        try
        {
            Rehearsal.Begin((int)mode);
            Rehearsal.Finish();
        }
        finally
        {
            // The device is static and would otherwise stay in place for later tests if the
            // rehearsal threw.
            Graphics.Device = null;
        }

        Assert.Contains((true, false, true), drawn);
        // Darkness gets a render of its own, without glow, and only in SurvivalMode. In
        // AgainstMode that combination must not occur.
        Assert.Equal(hasDark, drawn.Contains((true, true, false)));
        Assert.Equal((false, false, 0), (Atmosphere.HasFog, IsDark, GlowManager.instance.Count));
        Assert.Equal(before, (Atmosphere.Sky, Light.Main, Renderer.Running.Length));
    }
}
