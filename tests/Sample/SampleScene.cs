using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Everything that the sample shows.</summary>
static class SampleScene
{
    public static void Build()
    {
        Landscape.Build();
        Panels.Build();
        var camera = new SceneObject("camera") { Tag = ETag.MainCamera };
        camera.Add<Camera>();
        camera.Add<CircleCamera>();
    }
}
