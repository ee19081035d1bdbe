using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>Makes a far level from a near one: a box for what hangs on each bone, in the colour that most of it has.</summary>
static class BoneBoxes
{
    /// <summary>Cut corners and tapers make a shape look smaller than the box around it.</summary>
    const float Shrink = 0.9f;

    /// <param name="count">How many bones get a box: those that show the most.</param>
    public static void Add(MeshBuilder builder, Mesh near, int count)
    {
        var byBone = near.Triangles.Chunk(3).GroupBy(t => near.Bones.Length > 0 ? near.Bones[t[0]] : (byte)0);
        foreach (var triangles in byBone.OrderByDescending(g => g.Sum(Area)).Take(count))
        {
            var corners = triangles.SelectMany(static t => t).Select(i => near.Vertices[i]).ToArray();
            var bounds = new Bounds(corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
            builder.Bone = triangles.Key;
            builder.Color = Color.FromRgba(triangles.GroupBy(t => near.Colors[t[0]]).MaxBy(g => g.Sum(Area))!.Key);
            builder.Place = Matrix4x4.CreateTranslation(bounds.Center);
            builder.Box(bounds.Size * new Vector3(Shrink, 1, Shrink));
        }

        float Area(int[] t) => Vector3.Cross(near.Vertices[t[1]] - near.Vertices[t[0]], near.Vertices[t[2]] - near.Vertices[t[0]]).Length();
    }
}
