using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Ui;

/// <summary>
/// The corner map, the big map and the compass. One picture moves between the two views, and all markers are its
/// children. It learns everything from events and from the local player, who may be a watched one.
/// </summary>
public sealed partial class BattleMap : Component
{
    /// <summary>The side of the picture, in the units in which its markers are placed.</summary>
    public const float Height = 1080;

    readonly Subscriptions listeners = new();
    MapTeam team = null!;
    MapFlags flags = null!;
    MapZones zones = null!;
    MapOverlays overlays = null!;
    MapNews news = null!;
    SoundHints soundHints = null!;
    SceneObject bgCompass = null!, recSkyMap = null!, recMapLang = null!;
    UiRect littleMapRec = null!;
    bool hasPlaceNames;
    string pictureUrl = "";

    internal ThreeDMap threeDMap { get; private set; } = new(Height, Height);

    /// <summary>Without a row for the map, no place can be drawn.</summary>
    internal bool knowsSize { get; private set; }

    internal MapType mapType { get; private set; }

    /// <summary>The map itself. All markers are its children.</summary>
    internal SceneObject Picture { get; private set; } = null!;

    internal MapCompass compass { get; private set; } = null!;

    /// <summary>The local character's, who may be a watched one.</summary>
    internal MapArrow bigMapArrow { get; private set; } = null!;

    internal LittleMap littleMapConfig => new(littleMapRec.Width, bigMapArrow.Point);

    protected override void OnCreated()
    {
        littleMapRec = SceneObject.Node("littleMap").Rect!;
        Picture = SceneObject.Node("bigMap/recBigMapMask/map");
        recSkyMap = Picture.Child(0);
        recMapLang = Picture.Node("recMapLang");
        bgCompass = SceneObject.Node("bgCompass");
        compass = new(bgCompass);
        soundHints = new(Picture.Node("AudioParent"));
        bigMapArrow = new(Picture.Node("recAllArrow/recArrow"));
        team = new(this);
        flags = new(this, team);
        zones = new(this);
        overlays = new(this);
        news = new(SceneObject.Node("bgAnnounce"));
        _initBigMap();
        // Against has a map of its own.
        if (MatchRules.IsTeamBattle) SceneObject.Active = false;
        else LoadPicture();
    }

    protected override void OnEnabled()
    {
        listeners.Add(Events.MSG_UPDATE_MAP_AUDIO_TIPS, soundHints.updateAudioImg);
        listeners.Add(Events.Custom_Setting, updateMapScaleAndPos);
        listeners.Add(Events.KEEP_CUSTOM_SETTING, RefreshLittleMap);
        listeners.Add(Events.LANGUAGE_CHANGE, compass.WriteNames);
        listeners.Add(Events.TeamMate_Mark_Transfer, flags.teammateMarkPos);
        listeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_DIED, CloseForKillCam);
        team.Listen(listeners);
        zones.Listen(listeners);
        overlays.Listen(listeners);
        news.Listen(listeners);
    }

    protected override void OnStart()
    {
        updateMapScaleAndPos();
        EventCenter.fire(Events.Init_Map);
        EventCenter.fire(Events.Init_Hot_Refresh_Area);
        overlays.ShowRouteUnderWay();
    }

    protected override void OnFrame()
    {
        if (CharacterManager.GetLocalCharacter() is not { } player) return;
        if (mapType == MapType.None)
        {
            team.refreshTeamInfo();
            onClickCloseBigMap();
        }
        var yaw = player.Transform.Euler.Y;
        // It shows where he looks, also while his body points elsewhere.
        compass.updateCompass(yaw + (player.Actor.playerController?.m_CamControl?.freeViewYaw ?? 0));
        if (!knowsSize) return;

        bigMapArrow.Place(threeDMap.ConVert3DPosTo2DPos(player.Transform.Position), yaw);
        if (mapType == MapType.LittleMap) _updatePlayerInLittleMapTest();
        else
        {
            ShowFlagTools();
            PlaceHint();
        }
        if (!player.StateComp.CheckCurState(EStateType.Ready)) recSkyMap.Active = false;
        zones._updatePoisonHint();
        team.updateTeamInfo();
        flags.Update();
        overlays.refreshMarkInfo();
        soundHints.Update();
    }

    protected override void OnDisabled()
    {
        listeners.Clear();
        bigMap.Active = false;
        team.OwnFlag.Point = null;
        // It starts in the corner again.
        mapType = MapType.None;
    }

    protected override void OnDestroyed() => ResHelper.UnloadAsset(pictureUrl);

    /// <summary>For a line that is drawn from its pivot to the right.</summary>
    internal static void DrawLine(UiRect line, Vector2 start, Vector2 end)
    {
        line.AnchoredPosition = start;
        line.Width = Vector2.Distance(start, end);
        line.PointAlong(end - start);
        line.SceneObject.Active = true;
    }

    void LoadPicture()
    {
        if (TavrinNetworkManager.Instance is not { } battle) return;
        Log.log("当前的地图id是", battle.mapID);
        hasPlaceNames = recSkyMap.Active = !MatchRules.IsTraining;
        if (Configs.BattleMap.GetValueOrDefault(battle.mapID) is not { MapSize: [> 0 and var east, > 0 and var north] } row) return;
        Picture.Get<RawImage>()!.Picture = ResHelper.LoadTexture(pictureUrl = row.Url);
        threeDMap = new(east, north);
        knowsSize = true;
        Log.log("获取地图大小", east, north);
    }

    void _updatePlayerInLittleMapTest()
    {
        Picture.Rect!.AnchoredPosition = littleMapConfig.Offset;
        soundHints.Root.AnchoredPosition = bigMapArrow.Point;
    }

    void RefreshLittleMap() => CustomSettingData.Instance.Place(eCustomSelectType.Map, littleMapRec, Transform.Position.Z);

    /// <summary>The layout is being edited, or the window has another size.</summary>
    void updateMapScaleAndPos()
    {
        Log.log("收到自定义消息");
        FitBigMap();
        RefreshLittleMap();
        if (CustomSettingData.Instance.dicCurCustomSetInfo.GetValueOrDefault(eCustomSelectType.Map) is not { } edited || edited.transPos == Vector3.Zero) return;
        littleMapRec.Position = edited.transPos;
        littleMapRec.LocalScale = new((float)edited.scale, (float)edited.scale, 1);
        littleMapRec.SceneObject.GetOrAdd<CanvasGroup>().Alpha = (float)edited.alpha;
    }
}
