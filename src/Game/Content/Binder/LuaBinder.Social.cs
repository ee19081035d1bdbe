/*
 * Lists the social types for LuaBinder, sorted by name without regard to case, with the two
 * generic singletons closed over the manager that each serves.
 */
using Tavrin.App;
using Tavrin.Social;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] socialTypes =
    [
        typeof(AdCallBackEntity),
        typeof(AdFail),
        typeof(AdManager),
        typeof(AdSuccecc),
        typeof(AntiAddictionMgr),
        typeof(DotHelper),
        typeof(eDotEvent),
        typeof(MonoSingleton<TalkRealTimeMgr>),
        typeof(Singleton<AntiAddictionMgr>),
        typeof(TalkRealTimeMgr),
    ];
}
