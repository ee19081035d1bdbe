using System.Numerics;
using Tavrin.ContentBuilder.Pictures;
using Tavrin.Engine;

namespace Tavrin.Preview;

/// <summary>A camera and a lamp that go around whatever stands in the scene.</summary>
sealed class Studio
{
    const float FieldDegrees = 14;
    const int Oversampling = 3;
    /// <summary>The share of the picture that the subject fills.</summary>
    const float Fill = 0.86f;

    /// <summary>Sheets are drawn into textures; the window only has to exist.</summary>
    public static readonly Vector2 WindowSize = new(64, 64);

    readonly Camera camera = new SceneObject("camera").Add<Camera>();
    readonly Light sun = new SceneObject("sun").Add<Light>();
    readonly (Color Sky, Color Ground) daylight = (Atmosphere.AmbientSky, Atmosphere.AmbientGround);

    public Studio()
    {
        camera.Enabled = false;
        camera.Clear = EClear.Color;
        camera.FieldOfView = FieldDegrees;
        Atmosphere.HasFog = false;
        Quality.Samples = 0;
        // Distances that frame a subject must not choose its far levels.
        Quality.LodBias = float.MaxValue;
    }

    public Color Background { get; set; } = Palette.Of("haze");

    /// <summary>Draws everything in black.</summary>
    public bool ShowsOutlines
    {
        set
        {
            sun.SceneObject.Active = !value;
            Atmosphere.AmbientSky = value ? Color.Black : daylight.Sky;
            Atmosphere.AmbientGround = value ? Color.Black : daylight.Ground;
        }
    }

    /// <summary>Where the shown meshes and particles of an object have their corners now.</summary>
    public static List<Vector3> PointsOf(SceneObject subject)
    {
        var points = new List<Vector3>();
        var bones = new Matrix4x4[SkinnedMeshRenderer.MaxBones];
        foreach (var renderer in subject.GetAllInChildren<Renderer>().Where(static r => r.Enabled))
        {
            if (renderer is MeshRenderer { Mesh: { } rigid })
            {
                points.AddRange(rigid.Vertices.Select(renderer.Transform.TransformPoint));
            }
            else if (renderer is SkinnedMeshRenderer { Mesh: { } mesh } skinned)
            {
                skinned.GetBoneMatrices(bones);
                points.AddRange(mesh.Vertices.Select((vertex, i) => Vector3.Transform(vertex, bones[mesh.Bones[i]])));
            }
            else
            {
                points.AddRange([renderer.Bounds.Min, renderer.Bounds.Max]);
            }
        }
        return points.Count > 0 ? points : [Vector3.Zero];
    }

    public static int TrianglesOf(SceneObject subject) =>
        subject.GetAllInChildren<Renderer>().Sum(static r => ((r as MeshRenderer)?.Mesh ?? (r as SkinnedMeshRenderer)?.Mesh)?.Triangles.Length ?? 0) / 3;

    /// <summary>A picture in which all the points are seen, by an eye that looks with a pitch and a yaw.</summary>
    public Raster Shoot(IReadOnlyList<Vector3> points, Vector2 look, Vector2 size)
    {
        var rotation = Maths.Euler(look.X, look.Y, 0);
        var seen = points.Select(point => Vector3.Transform(point, Quaternion.Inverse(rotation))).ToArray();
        var bounds = new Bounds(seen.Aggregate(Vector3.Min), seen.Aggregate(Vector3.Max));
        var halfHeight = MathF.Max(0.01f, MathF.Max(bounds.Extents.Y, bounds.Extents.X * size.Y / size.X)) / Fill;
        var distance = halfHeight / MathF.Tan(FieldDegrees / 2 * Maths.ToRadians) + bounds.Extents.Z / 2;
        camera.Transform.SetPositionAndRotation(Vector3.Transform(bounds.Center - Vector3.UnitZ * distance, rotation), rotation);
        camera.Near = distance / 10;
        camera.Far = distance * 3;
        camera.Background = Background;
        sun.Transform.Euler = new Vector3(35, look.Y - 20, 0);

        camera.Target = new RenderTexture((int)size.X * Oversampling, (int)size.Y * Oversampling);
        camera.Render();
        var picture = new Raster(camera.Target.Width, camera.Target.Height);
        picture.Clear(Background);
        picture.Paste(Raster.Of(camera.Target.ReadPixels()), 0, 0);
        camera.Target.Free();
        return picture.Resized((int)size.X, (int)size.Y);
    }
}
