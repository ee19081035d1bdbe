using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

public class TestSceneTests
{
    const int Width = 1280, Height = 720;
    /// <summary>The rows between the switches at the top and the bar at the bottom.</summary>
    const int TopRow = 140, BottomRow = 620;
    /// <summary>Of the sum of red, green and blue.</summary>
    const int VisibleStep = 20;

    [Fact]
    public void Every_test_scene_runs_in_a_window_and_draws_what_it_should()
    {
        var drive = Path.Combine(Repository.Root, "tests", "Drives", "window", "scenes.lua");
        ProgramRun.Run(ProgramRun.Tavrin, true, "--seed", "1", "--data", ProgramRun.DataOf("tester"), "--drive", drive).AssertSuccess();

        var shadows = Change("ShadowCaster-off", "ShadowCaster");
        Assert.True(shadows[(480, 440)] < -150, "the well throws no shadow on the sand");
        Assert.True(shadows[(640, 580)] == 0, "the open sand is in shadow");
        Assert.InRange(shadows.Values.Count(static step => step < -VisibleStep), 20_000, 100_000);
        Assert.DoesNotContain(shadows.Values, static step => step > 0);
        // What the light meets first is nearer to it than the sand behind; open sand is itself the first.
        var depths = Change("ShadowCaster-depth", "ShadowCaster-map");
        Assert.True(depths[(480, 440)] < -VisibleStep && Math.Abs(depths[(640, 580)]) < VisibleStep, "the two depths are not those of sand and well");

        // Rounding moves a few pixels of some edges. The farthest tree alone has some hundreds.
        Assert.InRange(ChangedPixels("TestPerformence", "TestPerformence-objects"), 0, 100);
        Assert.InRange(ChangedPixels("TestPerformence", "TestPerformence-again"), 0, 100);
        Assert.True(ChangedPixels("TestPerformence", "TestPerformence-off") > 100_000, "the wood was not in the picture");

        int ChangedPixels(string before, string after) => Change(before, after).Values.Count(static step => Math.Abs(step) > VisibleStep);

        Dictionary<(int X, int Y), int> Change(string before, string after) => BrightnessChange(Shot(before), Shot(after));

        byte[] Shot(string name) => Png.Decode(ProgramRun.PictureOf("tester", name)).Pixels;
    }

    /// <summary>By pixels from the top left.</summary>
    static Dictionary<(int X, int Y), int> BrightnessChange(byte[] before, byte[] after)
    {
        var steps = new Dictionary<(int X, int Y), int>();
        for (var y = TopRow; y < BottomRow; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                var at = ((Height - 1 - y) * Width + x) * 4;
                steps[(x, y)] = after[at] + after[at + 1] + after[at + 2] - before[at] - before[at + 1] - before[at + 2];
            }
        }
        return steps;
    }
}
