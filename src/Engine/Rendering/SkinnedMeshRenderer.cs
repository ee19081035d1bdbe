using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Shows a mesh whose vertices each follow one bone.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    /// <summary>The most bones that a mesh can use.</summary>
    public const int MaxBones = 64;

    /// <summary>Another mesh numbers its bones otherwise, so they are found anew, unless code sets <see cref="Bones"/> afterwards.</summary>
    [Saved]
    public Mesh? Mesh
    {
        get;
        set
        {
            if (field != null && field != value) Bones = [];
            field = value;
        }
    }

    /// <summary>
    /// The transforms that the mesh's bone numbers stand for. Empty: found below <see cref="RootBone"/>, or
    /// below the object's parent, by the names that the mesh gives them.
    /// </summary>
    public Transform[] Bones = [];

    public Transform? RootBone;

    public override Bounds Bounds
    {
        get
        {
            FindBones();
            var at = Bones.Length > 0 && Bones[0].IsAlive() ? Bones[0].Position : Transform.Position;
            var bounds = new Bounds(at, at);
            foreach (var bone in Bones)
                if (bone.IsAlive()) bounds = bounds.With(bone.Position);
            // A bone's flesh reaches as far as the mesh is thick.
            var reach = new Vector3(Mesh?.BoneReach ?? 0);
            return new Bounds(bounds.Min - reach, bounds.Max + reach);
        }
    }

    /// <summary>From each bone's space to the world. Returns the number of bones.</summary>
    public int GetBoneMatrices(Span<Matrix4x4> matrices)
    {
        FindBones();
        var count = Math.Min(Bones.Length, matrices.Length);
        for (var i = 0; i < count; i++) matrices[i] = Bones[i].IsAlive() ? Bones[i].LocalToWorld : default;
        return count;
    }

    void FindBones()
    {
        if (Bones.Length == 0 && Mesh is { BoneNames.Length: > 0 } mesh) Bones = FindBones(mesh.BoneNames, RootBone ?? Transform.Parent ?? Transform);
    }

    Transform[] FindBones(string[] names, Transform root) => Array.ConvertAll(names, name =>
    {
        if ((root.Name == name ? root : root.FindBelow(name)) is { } bone) return bone;
        EngineLog.Error($"The mesh of {SceneObject} hangs on a bone '{name}', which {root.SceneObject} does not have.");
        return root;
    });
}
