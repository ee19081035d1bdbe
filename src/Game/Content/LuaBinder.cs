using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Render;
using Tavrin.Scripting;
using Tavrin.Social;
using Tavrin.Ui;

namespace Tavrin.Content;

/// <summary>The program's types that the scripts see. One line makes one visible.</summary>
public static class LuaBinder
{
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
    }
}
