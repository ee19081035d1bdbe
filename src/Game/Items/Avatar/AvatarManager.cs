using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>Makes bodies, and keeps their idle models and the descriptions of their bones. Scripts use it too.</summary>
public sealed class AvatarManager
{
    static AvatarManager? _instance;

    readonly Dictionary<string, JsonNode> avatarBoneDict = [];
    SceneObject? avatarRecyleRoot;

    static AvatarManager() => Statics.OnReset(() => _instance = null);

    public static AvatarManager instance => _instance ??= new AvatarManager();

    /// <summary>A body on an object of its own, for the lobby and for previews.</summary>
    /// <param name="partIds">Rows of <c>Avatar</c>.</param>
    public AvatarChar CreateAvatar(string name, int[] partIds, Transform? parent, ELayer layer, CallBack? initOverCallBack)
    {
        var avatar = new SceneObject(name, parent?.SceneObject).Add<AvatarChar>();
        avatar.Init(partIds, layer, initOverCallBack);
        return avatar;
    }

    /// <summary>A body below an object that has the animator already.</summary>
    public AvatarChar CreateAvatarByAvatarRoot(SceneObject avatarRoot, int[] partIds, ELayer layer, CallBack? initOverCallBack, bool underBattle)
    {
        var avatar = avatarRoot.Add<AvatarChar>();
        avatar.InitWithAvatarRoot(avatarRoot, partIds, layer, initOverCallBack, underBattle);
        return avatar;
    }

    /// <summary>The skeleton with the hit boxes.</summary>
    public SceneObject? CreateAvatarCollider(Transform? root) => BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.SERVERONLY_AVATAR_COLLIDER, root);

    /// <summary>Gives a body's models back to the pool, and destroys its object.</summary>
    public void ClearAvatar(AvatarChar? avatar)
    {
        if (!avatar.IsAlive()) return;
        avatar.TearDown();
        avatar.SceneObject.Destroy();
    }

    public void GetAvatarPartFromPool(string name, Transform? parent, CallBack<SceneObject?> callBack)
    {
        MakeRecyleRoot();
        callBack(PoolHelper.LoadPrefabFromPool(name, parent));
    }

    public void GetAvatarPartFromPoolAsync(string name, Transform? parent, CallBack<SceneObject?> callBack)
    {
        MakeRecyleRoot();
        PoolHelper.LoadPrefabFromPoolAsync(name, callBack, parent);
    }

    /// <summary>What a battle has left over is not kept for the lobby.</summary>
    public void RecyleAvatarPartToPool(string name, SceneObject? part, bool UnderBattle)
    {
        if (!part.IsAlive()) return;
        if (UnderBattle && !BattleSceneHelper.IsInBattleScene) part.Destroy();
        else PoolHelper.RecylePrefabToPool(name, part, avatarRecyleRoot.IsAlive() ? avatarRecyleRoot.Transform : null);
    }

    /// <summary>A part's "bones" and "rootBone"; null when the file is missing.</summary>
    public JsonNode? GetBoneJsonNode(string boneTextPath)
    {
        if (avatarBoneDict.TryGetValue(boneTextPath, out var known)) return known;
        if (ResHelper.LoadTextAsset(boneTextPath) is { } file && RareJson.ParseJson(file.Text) is { } node) return avatarBoneDict[boneTextPath] = node;
        Log.logError("骨骼描述文件加载失败", boneTextPath);
        return null;
    }

    void MakeRecyleRoot()
    {
        if (avatarRecyleRoot.IsAlive()) return;
        avatarRecyleRoot = new SceneObject(nameof(avatarRecyleRoot)) { Active = false };
        avatarRecyleRoot.KeepAcrossScenes();
    }
}
