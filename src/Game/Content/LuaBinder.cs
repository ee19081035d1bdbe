using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Render;
using Tavrin.Scripting;
using Tavrin.Social;
using Tavrin.Ui;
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

    public static void Bind(ScriptState state)
    {
        state.Register(typeof(AccountInfor));
        state.Register(typeof(AntiAddictionMgr));
        state.Register(typeof(AutoScrollText));
        state.Register(typeof(AutoSizeBackground));
        state.Register(typeof(BattleAllSetting));
        state.Register(typeof(BtnActiveComp));
        state.Register(typeof(Cache));
        state.Register(typeof(ClientConst));
        state.Register(typeof(ColdDownMask));
        state.Register(typeof(CompRankIcon));
        state.Register(typeof(DotHelper));
        state.Register(typeof(DragEventScrollerRect));
        state.Register(typeof(DrawLine));
        state.Register(typeof(DrawSquald));
        state.Register(typeof(DriverMgr));
        state.Register(typeof(eBuildChannel));
        state.Register(typeof(EBuildType));
        state.Register(typeof(eDotEvent));
        state.Register(typeof(ELayer));
        state.Register(typeof(EventCallBack));
        state.Register(typeof(EventCallBack<object, object>));
        state.Register(typeof(EventCallBack<object>));
        state.Register(typeof(EventCenter));
        state.Register(typeof(FileUtil));
        state.Register(typeof(GameMain));
        state.Register(typeof(GameSettings));
        state.Register(typeof(Gray));
        state.Register(typeof(LanguageUtilToLua));
        state.Register(typeof(LayerHelper));
        state.Register(typeof(LoginCallBackEntity));
        state.Register(typeof(LoginStatus));
        state.Register(typeof(LoginType));
        state.Register(typeof(LuaFuncManager));
        state.Register(typeof(MaterialQualityLevel));
        state.Register(typeof(MobileInfo));
        state.Register(typeof(MonoSingleton<GameMain>));
        state.Register(typeof(MonoSingleton<TalkRealTimeMgr>));
        state.Register(typeof(Phone));
        state.Register(typeof(PoolHelper));
        state.Register(typeof(Purchase));
        state.Register(typeof(PurchaseCallbackEntity));
        state.Register(typeof(PurchasedDetail));
        state.Register(typeof(PurchaseType));
        state.Register(typeof(QualityLevel));
        state.Register(typeof(QuenDropDown));
        state.Register(typeof(RawImageClickCheck));
        state.Register(typeof(RedPointNode));
        state.Register(typeof(ResHelper));
        state.Register(typeof(ResLoadType));
        state.Register(typeof(ScreenResizeHelper));
        state.Register(typeof(Sdk.Login), "Sdk");
        state.Register(typeof(SDKHelper));
        state.Register(typeof(SensitivityData));
        state.Register(typeof(SettingInfo));
        state.Register(typeof(ShadowQualityLevel));
        state.Register(typeof(Singleton<AntiAddictionMgr>));
        state.Register(typeof(Singleton<DriverMgr>));
        state.Register(typeof(TavrinQualitySettings));
        state.Register(typeof(TcpSocketClient), "TcpSocket");
        state.Register(typeof(TextureQualityLevel));
        state.Register(typeof(ToggleObjects));
        state.Register(typeof(ToggleSwitch));
        state.Register(typeof(TweenUtil));
        state.Register(typeof(UIEventListener));
        state.Register(typeof(UIImageHelper));
        state.Register(typeof(UIPolygonHelper));
        state.Register(typeof(Util));
        state.Register(typeof(VFXQualityLevel));
        var start = Stopwatch.GetTimestamp();
        Register(state, "", game);
        BindDelegates(state);
        BindEngine(state);
        Register(state, "TcpSocket", typeof(TcpSocketClient));
        Register(state, "Sdk", typeof(Phone), typeof(SDKHelper));
        Register(state, "UIEventListener", typeof(VoidDelegate), typeof(VectorDelegate));
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"Register lua type cost time: {Stopwatch.GetElapsedTime(start).TotalSeconds}"));
    }

    static void Register(ScriptState state, string module, params ReadOnlySpan<Type> types)
    {
        foreach (var type in types) state.Register(type, module);
    }
}
