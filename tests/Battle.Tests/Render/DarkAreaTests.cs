/*
 * Checks when the centre and radius of the light area reach the shaders' global vector: a changed
 * value at once, without a frame in between, and after SetDirty the whole state on the next frame.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

public sealed class DarkAreaTests
{
    [Fact]
    public void Only_a_change_is_published_at_once_and_everything_after_SetDirty()
    {
        const string Circle = "_LightCenter";
        var lighting = TavrinLightingSettings.instance;
        GameWorld.RunFrames(2);
        lighting.LightAreaCenter = new Vector3(800, 0, 800);
        lighting.LightAreaRaidus = 250;
        Assert.Equal(new Vector4(800, 0, 800, 250), Shaders.Globals.GetVector(Circle));

        // The vector of ones is a marker. Setting the radius to the 250 it already has must not
        // overwrite it, even after a frame.
        Shaders.Globals.SetVector(Circle, Vector4.One);
        lighting.LightAreaRaidus = 250;
        GameWorld.RunFrames(1);
        Assert.Equal(Vector4.One, Shaders.Globals.GetVector(Circle));

        lighting.enableLighting = true;
        lighting.SetDirty();
        GameWorld.RunFrames(1);
        Assert.Equal((250, true), (Shaders.Globals.GetVector(Circle).W, Shaders.HasKeyword("LIGHT_AREA_CIRCLE")));
    }
}
