using System.Numerics;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    const string HitSkeletonName = "avatarCollider";

    /// <summary>The box around the whole body that skills hit. The server keeps it.</summary>
    public BoxBounds SkillBounds { get; private set; }

    /// <summary>The boxes of the body's parts, each tagged with its kind. On the server they are disabled: data only.</summary>
    public BoxCollider[] ServerColliders { get; private set; } = [];

    /// <summary>The tag of the first body part along a ray, and how far away it is; empty and -1 if the ray misses.</summary>
    public string GetFirstHitBobyTag(Vector3 origin, Vector3 direction, out float distance)
    {
        var tag = "";
        distance = -1;
        foreach (var collider in ServerColliders)
        {
            if (!collider.IsAlive()) continue;
            var bone = collider.Transform;
            var box = BodyBoxes.At(bone.TransformPoint(collider.Center), collider.Size * bone.WorldScale, bone.Rotation);
            if (!box.IntersectRay(origin, direction, out var along) || (distance >= 0 && along >= distance)) continue;
            distance = along;
            tag = collider.SceneObject.Tag;
        }
        return tag;
    }

    void UpdateBounds() => SkillBounds = BodyBoxes.ForSkills(Server_PoseState, Transform.Position, Transform.Rotation);

    /// <summary>A dedicated server has no avatar. The animator moves a bare skeleton with the boxes in its place.</summary>
    void BuildHitSkeleton(Transform root)
    {
        if (AvatarManager.instance.CreateAvatarCollider(root) is not { } skeleton) return;
        skeleton.Name = AvatarName;
        ServerColliders = [.. skeleton.GetAllInChildren<BoxCollider>()];
        foreach (var box in ServerColliders) box.Enabled = false;
        skeleton.SetLayerOfAll(ELayer.Damageable);
        m_Animator?.Rebind();
        initIKSystem();
    }

    void setBoxCollider()
    {
        if (IsServer && AvatarRoot != null) CopyBoxesToAvatar(AvatarRoot);
        var body = AvatarRoot?.Find(AvatarName) ?? Transform;
        ServerColliders = [.. body.SceneObject.GetAllInChildren<BoxCollider>()];
        foreach (var box in ServerColliders)
        {
            if (IsLocalPlayer) box.Enabled = false;
            else box.SceneObject.Layer = ELayer.Damageable;
        }
    }

    /// <summary>A host tests shots against the avatar that it draws, with the boxes of the server's skeleton.</summary>
    void CopyBoxesToAvatar(Transform root)
    {
        if (AvatarManager.instance.CreateAvatarCollider(root) is not { } skeleton) return;
        skeleton.Name = HitSkeletonName;
        var bones = new CharacterBone(root, HitSkeletonName);
        foreach (var part in CharacterBone.BonePath.Keys)
        {
            if (bones.GetBone(part)?.Get<BoxCollider>() is not { } source || CharBone.GetBone(part) is not { } bone) continue;
            var box = bone.SceneObject.GetOrAdd<BoxCollider>();
            box.Enabled = false;
            box.IsTrigger = true;
            box.Center = source.Center;
            box.Size = source.Size;
            bone.SceneObject.Tag = source.SceneObject.Tag;
        }
        skeleton.DestroyNow();
        SceneObject.Layer = ELayer.IgonreRaycast;
    }

    /// <summary>Leaves the avatar as the pool expects it.</summary>
    void resetBoxCollider()
    {
        foreach (var box in ServerColliders)
        {
            if (!box.IsAlive()) continue;
            if (IsServer) box.Destroy();
            else box.Enabled = true;
        }
        ServerColliders = [];
    }
}
