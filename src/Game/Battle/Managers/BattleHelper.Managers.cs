using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>The battle-wide managers: one of each class, found by its class.</summary>
public static partial class BattleHelper
{
    static readonly Dictionary<Type, NetBehaviourSingleBase> battleSingleDict = [];

    static BattleHelper() => Statics.OnReset(battleSingleDict.Clear);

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
