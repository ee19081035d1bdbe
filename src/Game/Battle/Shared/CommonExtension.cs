using System.Numerics;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>What battle code does often with objects, animators and collections.</summary>
public static partial class CommonExtension
{
    /// <summary>Blends over to a state; a blend that is under way is ended at once.</summary>
    public static void ForceCrossFade(this Animator animator, string name, float transitionDuration, int layer, float normalizedTime)
    {
        animator.Update(0);
        if (animator.NextState(layer) is { FullHash: not 0 } next)
        {
            animator.Play(next.FullHash, layer);
            animator.Update(0);
        }
        animator.CrossFade(name, transitionDuration, layer, normalizedTime);
    }

    /// <summary>Shows or hides what is drawn of an object, hidden parts included.</summary>
    public static void SetRenderVisible(this SceneObject? obj, bool visible)
    {
        foreach (var renderer in obj?.GetAllInChildren<Renderer>(hidden: true) ?? []) renderer.Enabled = visible;
    }

    /// <summary>Shows or hides the object's own skin.</summary>
    public static void SetSkinRenderVisible(this SceneObject? obj, bool visible)
    {
        if (obj?.Get<SkinnedMeshRenderer>() is { } skin) skin.Enabled = visible;
    }

    public static void ParticleSpeed(this SceneObject obj, float speed)
    {
        foreach (var particles in obj.GetAllInChildren<ParticleSystem>()) particles.PlaybackSpeed = speed;
    }

    public static void ParticleScale(this SceneObject obj, Vector3 scale)
    {
        foreach (var particles in obj.GetAllInChildren<ParticleSystem>()) particles.Transform.LocalScale = scale;
    }

    /// <summary>Hangs an object below another where it stands, upright and in its own size.</summary>
    public static void ResetParent(this Transform transform, Transform? parent)
    {
        transform.SetParent(parent);
        transform.SetLocal(transform.LocalPosition, Quaternion.Identity, Vector3.One);
    }

    /// <summary>Takes missing and destroyed ones too.</summary>
    public static void Destroy(SceneObject? obj)
    {
        if (obj.IsAlive()) obj.Destroy();
    }

    /// <inheritdoc cref="Destroy(SceneObject?)"/>
    public static void Destroy(Component? component)
    {
        if (component.IsAlive()) component.Destroy();
    }

    /// <summary>The last three of four numbers.</summary>
    public static Vector3 GetVector3(this Vector4 v) => new(v.Y, v.Z, v.W);

    /// <summary>The first three numbers.</summary>
    public static Vector3 GetVector3(this float[] a) => new(a[0], a[1], a[2]);

    public static bool ContainsNetId(this List<Item> items, uint netId) => items.Exists(item => item.Get<NetworkIdentity>()?.NetId == netId);

    /// <summary>Adds or replaces.</summary>
    public static void Set<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue value) => dictionary[key] = value;

    /// <summary>The address of an asset from the path of its file.</summary>
    public static string ToAssetPath(this string dir) => "Assets" + dir.Replace('\\', '/').Replace(Folders.Content.Replace('\\', '/') + "/Assets", "");

    /// <summary>The last name of a path.</summary>
    public static string DirName(this string dir) => dir[(dir.LastIndexOfAny(['/', '\\']) + 1)..];
}
