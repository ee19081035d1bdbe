using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Battle;

/// <summary>The born points of all arenas, read once.</summary>
public sealed class AgainstBornPointConfigCache
{
    static AgainstBornPointConfigCache? instance;

    readonly Dictionary<int, Dictionary<int, List<(Vector3 Position, Vector3 EulerAngles)>>> AgainstMapBornPointMap = [];

    static AgainstBornPointConfigCache() => Statics.OnReset(Dispose);

    AgainstBornPointConfigCache()
    {
        foreach (var template in BattleHelper.ResourcesLoadAll<SceneObject>(RESOURCES_RES_NAME.COMMON_AGAINST_BORN_POINT_PREFAB))
            if (template.Get<AgainstBornPointSettingBehavior>() is { } setting) AgainstMapBornPointMap.TryAdd(setting.MapId, setting.GetTeamPoint());
    }

    public static AgainstBornPointConfigCache Instance => instance ??= new AgainstBornPointConfigCache();

    /// <summary>The next use reads the templates anew.</summary>
    public static void Dispose() => instance = null;

    /// <summary>The points of each group, by its index; null for a map that has none.</summary>
    public Dictionary<int, List<(Vector3 Position, Vector3 EulerAngles)>>? GetAgainstPoint(int mapId) => AgainstMapBornPointMap.GetValueOrDefault(mapId);
}
