/*
 * Looks up a body's bones by fixed paths and keeps what it finds. BonePath is built once for all
 * instances by ListPaths, while each instance caches the transforms of its own avatar. GetBone
 * searches for the avatar again when it is missing or destroyed, and Rebind empties the cache so
 * that no bone of an earlier body is handed out.
 */
using Tavrin.Engine;
using static Tavrin.Character.CharacterBonePartType;

namespace Tavrin.Character;

/// <summary>Finds the bones of one body, and remembers them.</summary>
public sealed class CharacterBone
{
    const string PelvisPath = "Bip001/Bip001 Pelvis";
    const string ChestPath = PelvisPath + "/Bip001 Spine/Bip001 Spine1";

    /// <summary>Where each bone lies below the body's root.</summary>
    public static readonly IReadOnlyDictionary<CharacterBonePartType, string> BonePath = ListPaths();

    readonly Dictionary<CharacterBonePartType, Transform> mBones = [];
    Transform? avatarRoot;
    string avatarPath = "";
    Transform? avatar;

    /// <summary>
    /// Without a root, GetBone returns null until Rebind supplies one.
    /// </summary>
    public CharacterBone() { }

    public CharacterBone(Transform? root, string avatarPath) => Rebind(root, avatarPath);

    /// <summary>Forgets all bones: the body below <paramref name="root"/> is another one now.</summary>
    public void Rebind(Transform? root, string avatarPath)
    {
        mBones.Clear();
        avatarRoot = root;
        this.avatarPath = avatarPath;
        avatar = FindAvatar();
    }

    /// <summary>Null while the body is not built, and for a bone that it lacks.</summary>
    public Transform? GetBone(CharacterBonePartType part)
    {
        // Rebinding to the same root and path drops the dead body's bones and picks up an avatar
        // that was built later.
        if (!avatar.IsAlive()) Rebind(avatarRoot, avatarPath);
        if (avatar == null) return null;
        if (mBones.TryGetValue(part, out var bone)) return bone;
        if (!BonePath.TryGetValue(part, out var path)) return null;
        bone = avatar.Find(path);
        // Only bones that were found are remembered, so a missing one is searched for on each
        // request.
        if (bone != null) mBones[part] = bone;
        return bone;
    }

    Transform? FindAvatar() => avatarRoot.IsAlive() ? avatarRoot.Find(avatarPath) : null;

    static Dictionary<CharacterBonePartType, string> ListPaths()
    {
        var paths = new Dictionary<CharacterBonePartType, string>
        {
            [Footsteps] = "Bip001/Bip001 Footsteps",
            [Pelvis] = PelvisPath,
            [ButtDummy] = PelvisPath + "/buttDummy",
            [LeftWeaponDummy] = ChestPath + "/leftWeaponDummy",
            [RightWeaponDummy] = ChestPath + "/rightWeaponDummy",
        };
        // Order matters, as each bone hangs below the one before it. Spine1 ends up at ChestPath,
        // where the arm chains start.
        AddChain(PelvisPath, (Spine, "Spine"), (Spine1, "Spine1"), (Neck, "Neck"), (Head, "Head"));
        AddChain(PelvisPath, (LeftThigh, "L Thigh"), (LeftCalf, "L Calf"), (LeftFoot, "L Foot"), (LeftToe0, "L Toe0"));
        AddChain(PelvisPath, (RightThigh, "R Thigh"), (RightCalf, "R Calf"), (RightFoot, "R Foot"), (RightToe0, "R Toe0"));
        AddChain(ChestPath, (LeftClavicle, "L Clavicle"), (LeftUpperArm, "L UpperArm"), (LeftForearm, "L Forearm"), (LeftHand, "L Hand"));
        AddChain(ChestPath, (RightClavicle, "R Clavicle"), (RightUpperArm, "R UpperArm"), (RightForearm, "R Forearm"), (RightHand, "R Hand"));
        // Needs the Head entry from the chain above, and is written out because its prefix differs
        // from the one AddChain adds.
        paths[HeadNub] = paths[Head] + "/Bip01 HeadNub";
        return paths;

        void AddChain(string path, params ReadOnlySpan<(CharacterBonePartType Part, string Name)> bones)
        {
            // The path grows with each pass: after "L Thigh", "L Calf" gets the pelvis path plus
            // "/Bip001 L Thigh/Bip001 L Calf".
            foreach (var (part, name) in bones) paths[part] = path += "/Bip001 " + name;
        }
    }
}
