using System.Numerics;

namespace Tavrin.Engine;

/// <summary>What is drawn in place of something missing, so that a hole in the content is seen while the game goes on.</summary>
static class StandIns
{
    static readonly Texture texture = new(1, 1, [255, 0, 255, 255]) { Name = "missing" };
    static readonly Sprite sprite = new(texture) { Name = "missing" };
    static readonly Material material = new(Shaders.Unlit) { Name = "missing", Color = Color.Magenta };
    static readonly Mesh mesh = new MeshBuilder { Color = Color.Magenta }.Box(Vector3.One).ToMesh();
    static SceneObject? template;

    /// <summary>Null for what cannot be seen.</summary>
    public static object? For(Type type)
    {
        if (type == typeof(Texture)) return texture;
        if (type == typeof(Sprite)) return sprite;
        if (type == typeof(Material)) return material;
        if (type == typeof(Mesh)) return mesh;
        return type == typeof(SceneObject) ? template ??= MakeTemplate() : null;
    }

    static SceneObject MakeTemplate()
    {
        var box = SceneObject.NewTemplate("missing");
        var renderer = box.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);
        return box;
    }
}
