/*
 * Hands a fixed set of program types to the script state, so that script code can name them.
 * LuaManager.Init calls Bind once the state exists and before it requires "common/common" and
 * "Main", because those modules may use the types as soon as they run. Bind passes the type lists
 * through Register, one module name per group, and calls BindDelegates and BindEngine in between.
 * Nothing is kept here afterwards; the registrations live in the state that was passed in.
 */
using System.Diagnostics;
using System.Globalization;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Net;
using Tavrin.Render;
using Tavrin.Scripting;
using Tavrin.Social;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Content;

/// <summary>
/// What the scripts see of the program: the public members of the types listed here. One line makes a type visible.
/// The script host and the script behaviours are none of their business.
/// </summary>
public static partial class LuaBinder
{
    /// <summary>Global names of the scripts.</summary>
    static readonly Type[] game =
    [
        typeof(EngineLog),
        typeof(Cache),
        typeof(CharacterDataManager),
        typeof(DotHelper),
        typeof(eDotEvent),
        typeof(ELayer),
        typeof(LayerHelper),
        typeof(PoolHelper),
        typeof(ResHelper),
        typeof(TalkRealTimeMgr),
        typeof(AutoScrollText),
        typeof(CompRankIcon),
        typeof(MoveTxt),
        typeof(RecAnimation),
        typeof(RectAnimation),
        typeof(RedPointType),
        typeof(RedPointNode),
        typeof(RawImageClickCheck),
        typeof(LanguageUtilToLua),
        typeof(QualityLevel),
        typeof(AntiAnliasingLevel),
        typeof(TextureQualityLevel),
        typeof(ShadowQualityLevel),
        typeof(MaterialQualityLevel),
        typeof(VFXQualityLevel),
        typeof(TavrinQualitySettings),
        typeof(MobileInfo),
        typeof(EPlayMode),
        typeof(UIEventListener),
        typeof(GameSettings),
        typeof(BattleAllSetting),
        typeof(SensitivityData),
        typeof(TweenUtil),
        typeof(DriverMgr),
        typeof(EventCenter),
        typeof(FileUtil),
        typeof(ScreenResizeHelper),
        typeof(UIImageHelper),
        typeof(UIPolygonHelper),
        typeof(Util),
        typeof(VideoPlayerForLua),
        typeof(AntiAddictionMgr),
        typeof(AudioMgr),
        typeof(ClientConst),
        typeof(eBuildChannel),
        typeof(EBuildType),
        typeof(ResLoadType),
        typeof(GameMain),
        typeof(LuaFuncManager),
        typeof(DragEventScrollerRect),
        typeof(MonoSingleton<TalkRealTimeMgr>),
        typeof(Singleton<DriverMgr>),
        typeof(Singleton<AntiAddictionMgr>),
        typeof(MonoSingleton<GameMain>),
    ];

    /// <summary>
    /// Runs on the caller's thread and returns after the last group. An exception from a
    /// registration is not caught: it skips the remaining groups and the timing line, and leaves
    /// LuaManager.Init before any script has run.
    /// </summary>
    public static void Bind(ScriptState state)
    {
        var start = Stopwatch.GetTimestamp();
        Register(state, "", game);
        BindDelegates(state);
        BindEngine(state);
        // Scripts find these under the module name, so renaming the string breaks them just as
        // removing a type would.
        Register(state, "ListView", typeof(Cell), typeof(FScrollView), typeof(LuaData));
        Register(state, "TcpSocket", typeof(TcpSocketClient));
        Register(state, "Sdk",
            typeof(AccountInfor), typeof(Sdk.Login), typeof(LoginCallBackEntity), typeof(LoginStatus), typeof(LoginType), typeof(Phone), typeof(Purchase),
            typeof(PurchaseCallbackEntity), typeof(PurchaseType), typeof(PurchasedDetail), typeof(SDKHelper));
        // The module has the same name as the type UIEventListener, which the first group has
        // already registered.
        Register(state, "UIEventListener", typeof(VoidDelegate), typeof(VectorDelegate));
        // The invariant culture keeps the decimal point on every device: 250 ms is logged as 0.25,
        // not 0,25.
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"Register lua type cost time: {Stopwatch.GetElapsedTime(start).TotalSeconds}"));
    }

    /// <summary>
    /// Takes either a ready array, as with game, or types listed in the call, and registers them in
    /// that order.
    /// </summary>
    static void Register(ScriptState state, string module, params ReadOnlySpan<Type> types)
    {
        foreach (var type in types) state.Register(type, module);
    }
}
