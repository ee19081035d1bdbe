/*
 * Puts the sample together in an order that counts. The asset source and the state behaviours are
 * set before the prefabs load, and the land with its sun is there before the panels. The walker
 * has its figure before Panels.Build, since the widgets use both figure and sun.
 */
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Everything that the sample shows.</summary>
public static class SampleScene
{
    /// <summary>Fills the active scene. Its figure obeys the keys at once.</summary>
    public static Walker Build()
    {
        Assets.Source = new LooseFolder(Path.Combine(AppContext.BaseDirectory, "../../../sample-content"));
        StateBehaviour.Register<Footsteps>();
        StateBehaviour.Register<Landing>();

        Landscape.Build();
        var lookout = Assets.Load<SceneObject>("Assets/Place/Lookout.prefab")!.Instantiate();
        lookout.Transform.Position = new(-1, Landscape.HeightAt(-1, -8), -8);

        var traveller = new SceneObject("traveller") { Layer = ELayer.IgonreRaycast };
        // Starts slightly above the ground, so that the body doesn't begin inside it.
        traveller.Transform.Position = new(2.3f, Landscape.HeightAt(2.3f, 6) + 0.1f, 6);
        var walker = traveller.Add<Walker>();
        walker.Figure = Assets.Load<SceneObject>("Assets/Figure/Figure.prefab")!.Instantiate(traveller).Add<Figure>();

        var camera = new SceneObject("camera") { Tag = ETag.MainCamera };
        camera.Add<Camera>();
        camera.Add<AudioListener>();
        camera.Add<FollowCamera>().Target = walker;
        Panels.Build(walker);
        return walker;
    }
}
