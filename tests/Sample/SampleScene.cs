using System.Numerics;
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
        lookout.Transform.SetLocal(new(11, Landscape.HeightAt(11, -7) - 0.1f, -7), Maths.Euler(0, 20, 0), Vector3.One);

        var traveller = new SceneObject("traveller") { Layer = ELayer.IgonreRaycast };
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
