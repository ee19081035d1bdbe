using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Skills;

/// <summary>Makes the entities of skills, and keeps what they use again. Against has none, and so no skills.</summary>
public sealed class SkillMgr : NetBehaviourSingleBase
{
    /// <summary>Ends the name of a box's material that shows through walls.</summary>
    public const string SeeThroughSuffix = "_XRay";
    const string MaterialFolder = "Assets/GameAssets/Effect/Materials/Skill/";

    /// <summary>The names of the boxes' ordinary materials, by <see cref="BoxLevel"/>.</summary>
    public static readonly string[] BoxMaterials = ["Box_Jar_Base_1_Mod", "Box_Jar_Base_2_Mod", "Box_Jar_Base_3_Mod", "Box_Jar_Dragon_0_Mod"];

    readonly Dictionary<SkillPoolType, Queue<SkillPool>> classPool = [];
    readonly Dictionary<string, Material?> loadedMaterials = [];

    /// <summary>Server: the characters who are on their way through a portal.</summary>
    internal HashSet<uint> InTransfer { get; } = [];

    /// <summary>One from the pool, or a new one.</summary>
    public T RecoverClass<T>(SkillPoolType type) where T : SkillPool, new()
    {
        if (!classPool.TryGetValue(type, out var idle) || !idle.TryDequeue(out var item)) return new T();
        item.Reset();
        return (T)item;
    }

    public void RecycleClass(SkillPoolType type, SkillPool item)
    {
        if (!classPool.TryGetValue(type, out var idle)) classPool[type] = idle = [];
        idle.Enqueue(item);
    }

    public Material? getBoxDefaultMaterialByType(BoxLevel level) => LoadMaterial(BoxMaterials[(int)level]);

    public Material? getBoxChangeMaterialByType(BoxLevel level) => LoadMaterial(BoxMaterials[(int)level] + SeeThroughSuffix);

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_ADD_SKILL_ENTITY, _ServerCreateSkillEntity);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_ADD_SKILL_ENTITY, _ServerCreateSkillEntity);

    Material? LoadMaterial(string materialName)
    {
        if (loadedMaterials.TryGetValue(materialName, out var material)) return material;
        return loadedMaterials[materialName] = ResHelper.LoadMaterial(MaterialFolder + materialName + ".mat");
    }

    void _ServerCreateSkillEntity(CreateSkillEntityData data, Connection owner)
    {
        var entityObject = BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.SKILL_ENTITY_PREFAB_PATH);
        if (entityObject?.Get<SkillEntitySyncComp>() is not { } entity)
        {
            entityObject?.Destroy();
            return;
        }
        NetworkServer.Spawn(entityObject, owner);
        entity.initEntitySyncComp(data);
        Log.log("主动技能系统：创建主动技能实体", entity.NetId, data.m_SkillEntityID);
    }
}
