using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>A map of 80 metres around the origin, built with the game's kit.</summary>
sealed class TestMap
{
    public const string ClientScene = "Assets/GameAssets/Maps/Test.scene";
    public const string KitFolder = "Assets/GameAssets/Maps/Kit";

    /// <param name="text">Its objects and whatever else it has, from line 4 on.</param>
    public TestMap(string text, string shape = "", int seed = 1)
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        foreach (var file in Directory.GetFiles(Path.Combine(Repository.Content, KitFolder))) Folder.Write($"{KitFolder}/{Path.GetFileName(file)}", File.ReadAllBytes(file));
        Folder.Write("Assets/GameAssets/Maps/Water.mat", "shader: Water");
        Folder.Write("Assets/GameAssets/Maps/DeepWater.mat", "shader: DeepWater");
        Folder.Write("Maps/Test.map", $$"""
            seed: {{seed}}
            bounds: [-40, -40, 40, 40]
            terrain: { cell: 2, low: true, shape: [{{shape}}], paint: [color: [grass, meadow]] }
            {{text}}
            """);
        Errors = Folder.Build().Errors;
    }

    public ContentFolder Folder { get; } = new();

    public string Errors { get; }

    public void Load(string scene = "TestColliders")
    {
        Assert.Equal("", Errors);
        Scenes.Load(scene);
    }

    /// <summary>The places of a template's children.</summary>
    public static List<Vector3> PlacesIn(string template) => [.. Assets.LoadBuiltIn<SceneObject>(template)!.Transform.Children.Select(static child => child.Position)];

    /// <summary>A figure of the game's size walks from point to point, and must arrive at each.</summary>
    public static void Walk(List<Vector3> points)
    {
        const float stride = 0.1f;
        var body = WalkingFigure.At(points[0] + Vector3.UnitY * stride);
        foreach (var point in points)
        {
            for (var i = 0; i < 1500 && Way(point).Length() > 0.01f; i++) body.Move(Maths.ClampLength(Way(point), stride) - Vector3.UnitY * stride);
            Assert.True(Vector3.Distance(body.Transform.Position, point) < 0.4f, $"Stuck at {body.Transform.Position} on the way to {point}.");
        }
        body.SceneObject.DestroyNow();

        Vector3 Way(Vector3 to) => (to - body.Transform.Position) with { Y = 0 };
    }
}
