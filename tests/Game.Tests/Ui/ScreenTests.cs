using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Game.Tests;

public class ScreenTests
{
    [Theory]
    [InlineData(2340, 1080, true, 1, 2340, 1080, 2340, 1080)]
    [InlineData(1920, 1080, true, 1.21875, 2340, 1316.25, 2851.875, 1316.25)]
    [InlineData(2700, 1080, false, 1.1538461, 2700, 1080, 2700, 1246.1538)]
    public void The_design_fits_every_screen(int width, int height, bool fitsWidth, float scale, float canvasWidth, float canvasHeight, float coverWidth, float coverHeight)
    {
        Screen.Resize(width, height);
        ScreenResizeHelper.Init();
        Assert.Equal(fitsWidth, ScreenResizeHelper.isFitWidth);
        Assert.Equal(scale, ScreenResizeHelper.GetUIScale(), 0.00001f);
        Assert.Equal(new Vector2(canvasWidth, canvasHeight), ScreenResizeHelper.ScreenSize());
        Assert.Equal(coverWidth, ScreenResizeHelper.GetScreenWidth(), 0.001f);
        Assert.Equal(coverHeight, ScreenResizeHelper.GetScreenHeight(), 0.001f);
        Assert.Equal(new Rect(0, 0, width, height), ScreenResizeHelper.GetScreenSafearea());
    }

    [Fact]
    public void Other_sizes_are_told()
    {
        Screen.Resize(2340, 1080);
        ScreenResizeHelper.Init();
        var heard = new List<(int, float)>();
        ScreenResizeHelper.AddCallback(Hear);
        ScreenResizeHelper.AddCallback(Hear);
        ScreenResizeHelper.Update();
        Assert.Empty(heard);
        Screen.Resize(2700, 1080);
        ScreenResizeHelper.Update();
        // The sizes that are worked out come after the callbacks.
        Assert.Equal([(2700, 2340), (2700, 2340)], heard);
        ScreenResizeHelper.RemoveCallback(Hear);
        Screen.Resize(2340, 1080);
        ScreenResizeHelper.Update();
        Assert.Equal(3, heard.Count);

        void Hear() => heard.Add((ScreenResizeHelper.width, ScreenResizeHelper.GetScreenWidth()));
    }

    [Fact]
    public void Effects_cover_larger_screens()
    {
        Screen.Resize(3510, 1000);
        var effect = new SceneObject("effect").Transform;
        effect.LocalScale = new(2);
        ScaleScreenAdapter.FitScreen(effect);
        Assert.Equal(new Vector3(3, 2, 0), effect.LocalScale);
    }
}
