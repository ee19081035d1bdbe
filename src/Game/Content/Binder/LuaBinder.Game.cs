using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Items;
using Tavrin.Lobby;
using Tavrin.Net;
using Tavrin.Render;
using Tavrin.Settings;
using Tavrin.Social;
using Tavrin.Tools;
using Tavrin.Ui;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    /// <summary>The game's own, by the folders of the program.</summary>
    static readonly Type[] game =
    [
        // App
        typeof(Cache), typeof(ClientConst), typeof(DriverMgr), typeof(eBuildChannel), typeof(EBuildType), typeof(ELayer), typeof(EngineLog),
        typeof(EventCenter), typeof(FileUtil), typeof(GameMain), typeof(LayerHelper), typeof(MonoSingleton<GameMain>), typeof(PoolHelper),
        typeof(ResLoadType), typeof(Singleton<DriverMgr>), typeof(Util),
        // Config
        typeof(LanguageUtilToLua),
        // Content
        typeof(LuaFuncManager), typeof(ResHelper), typeof(ShippedPacks), typeof(VideoPlayerForLua),
        // Lobby
        typeof(LobbyAccess), typeof(PlayerLimits),
        // Net
        typeof(CharacterDataManager),
        // Battle
        typeof(BattleEnterModel), typeof(BattleSceneHelper), typeof(EPlayMode),
        // Items
        typeof(AvatarChar), typeof(AvatarManager),
        // Ui
        typeof(AutoScrollText), typeof(CircleShaderController), typeof(CompRankIcon), typeof(DragEventScrollerRect), typeof(FigurePreview), typeof(MoveTxt),
        typeof(RawImageClickCheck), typeof(RecAnimation), typeof(RectAnimation), typeof(RedPointNode), typeof(RedPointType), typeof(ScreenResizeHelper),
        typeof(TweenUtil), typeof(UIEventListener), typeof(UIImageHelper), typeof(UIPolygonHelper),
        // Settings
        typeof(BattleAllSetting), typeof(GameSettings), typeof(SensitivityData),
        // View
        typeof(AudioConst), typeof(AudioMgr), typeof(StateTrackType),
        // Home
        typeof(EHomeLandQuickType), typeof(EHomeLandType), typeof(HomeLandDataModel), typeof(HomeLandManager),
        // Render
        typeof(AntiAnliasingLevel), typeof(MaterialQualityLevel), typeof(MobileInfo), typeof(QualityLevel), typeof(Rehearsal), typeof(ShadowQualityLevel),
        typeof(TavrinQualitySettings), typeof(TextureQualityLevel), typeof(VFXQualityLevel),
        // Social
        typeof(AdCallBackEntity), typeof(AdFail), typeof(AdManager), typeof(AdSuccecc), typeof(AntiAddictionMgr), typeof(DotHelper), typeof(eDotEvent),
        typeof(MonoSingleton<TalkRealTimeMgr>), typeof(Singleton<AntiAddictionMgr>), typeof(TalkRealTimeMgr),
        // Tools
        typeof(BoxLevel), typeof(GMPlayerInteraction), typeof(GmTools), typeof(R7NetworkManagerHUD),
    ];
}
