using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle;

// The battle-wide managers: one of each class, found by its class.
public static partial class BattleHelper
{
    /// <summary>The templates of a mode's managers, in the order in which the server spawns them.</summary>
    public static readonly IReadOnlyList<string> SurviveModeManagerList =
    [
        "BattleManager", "MapManager", "SkillMgr", "BufferManager", "BombingAreaManager", "ParachutingManager",
        "PoisonCircleManager", "ParadropManager", "SurvivalGoodsManager", "ExpressBoxManager", "SurvivalAIManager",
        "WatchBattleManager", "BattleInfoManager", "TeamManager", "EnergySwordManager", "BombDrumManager",
        "BananaTreeManager", "BonfireManager", "BattleTalkManager", "RequestDataManager", "EntityManager", "SpawnerRoot",
        "FerrisWheelManager", "WeaponeScopeStateFogManager", "PlayerGazeManager",
    ];

    /// <inheritdoc cref="SurviveModeManagerList"/>
    public static readonly IReadOnlyList<string> TrainModelManagerList =
        ["BattleManager", "MapManager", "SkillMgr", "BufferManager", "BattleTalkManager"];

    /// <inheritdoc cref="SurviveModeManagerList"/>
    public static readonly IReadOnlyList<string> AgainstModelManagerList =
    [
        "BattleManager", "BufferManager", "BattleTalkManager", "AgainstMapBornPointManager", "AgainstGoodsManager",
        "AgainstGoodsRefreshManager", "AgainstAIManager", "PlayerGazeManager", "BreatheAddHPManager",
        "ContinuousKillManager", "AgainstDeadDropManager", "TeamManager", "BattleInfoManager",
    ];

    static readonly Dictionary<Type, NetBehaviourSingleBase> battleSingleDict = [];

    static BattleHelper() => Statics.OnReset(() =>
    {
        battleSingleDict.Clear();
        bloodFxEffect = null;
    });

    /// <summary>The path of the template that a manager list names.</summary>
    public static string FixNetMgrPath(string name) => "Common/Prefabs/Network/Manager/" + name;

    public static void RegisterSingle(NetBehaviourSingleBase instance) => RegisterSingleByType(instance.GetType(), instance);

    /// <summary>Registers a manager under another class than its own. A newer one replaces the older.</summary>
    public static void RegisterSingleByType(Type type, NetBehaviourSingleBase instance)
    {
        if (battleSingleDict.ContainsKey(type)) Log.logError("管理类重复注册", type);
        battleSingleDict[type] = instance;
    }

    public static void UnRegisterSingle(NetBehaviourSingleBase instance) => UnRegisterSingleByType(instance.GetType(), instance);

    /// <summary>Drops the entry of a class, whatever manager it holds.</summary>
    public static void UnRegisterSingleByType(Type type, NetBehaviourSingleBase instance) => battleSingleDict.Remove(type);

    /// <summary>The manager registered under exactly this class; null when there is none.</summary>
    public static T? GetNetManager<T>() where T : NetBehaviourSingleBase => battleSingleDict.GetValueOrDefault(typeof(T)) as T;
}
