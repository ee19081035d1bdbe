/*
 * Lists App types for LuaBinder, sorted by name without regard to case. The generic singletons
 * appear closed over one type each, because a closed generic type names that construction alone.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] appTypes =
    [
        typeof(Cache),
        typeof(ClientConst),
        typeof(DriverMgr),
        typeof(eBuildChannel),
        typeof(EBuildType),
        typeof(ELayer),
        typeof(EngineLog),
        typeof(EventCenter),
        typeof(FileUtil),
        typeof(GameMain),
        typeof(LayerHelper),
        typeof(MonoSingleton<GameMain>),
        typeof(PoolHelper),
        typeof(ResLoadType),
        typeof(Singleton<DriverMgr>),
        typeof(Util),
    ];
}
