/*
 * Draws the arena's corner map by turning world positions into picture positions with one shared
 * conversion, CalculationPos. OnStart launches a routine that waits for the local character and
 * then reads the map's row, which supplies the sizes, the picture and the fixed refresh points.
 * Only then does _isInit let OnFrame move the arrow, scroll the picture and match the teammates'
 * points to the present team.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>The corner map of an arena: the player's arrow, his living teammates and the refresh points. The world's origin is its centre.</summary>
public sealed class BattleMap5v5 : Component
{
    const int RareText = 694, EpicText = 695;

    static readonly Color epicYellow = Color.Of("#FFE325"), rareGreen = Color.Of("#8CE06A");

    readonly Subscriptions listeners = new();

    /// <summary>The points of the teammates who are here now.</summary>
    readonly List<TeamInfo5v5> _teamData = [];
    UiRect _trsLittleMap = null!, _trs5V5Map = null!, _trs5V5Arrow = null!;
    SceneObject _goodsPoint = null!, _teamPoint = null!;

    /// <summary>Half the world's size, in metres.</summary>
    Vector2 _mapSize;

    /// <summary>How far the picture scrolls at most.</summary>
    Vector2 _mapOffset;

    /// <summary>The picture's units in half the world.</summary>
    Vector2 _mapMapping;

    /// <summary>
    /// Set last in LoadMapCfg, so no frame divides by a _mapSize that is still zero.
    /// </summary>
    bool _isInit;
    string pictureUrl = "";

    protected override void OnCreated()
    {
        var picture = SceneObject.Node("littleMap/5v5LittleMap/map");
        _trsLittleMap = SceneObject.Node("littleMap").Rect!;
        _trs5V5Map = picture.Rect!;
        _trs5V5Arrow = picture.Node("recAllArrow/recArrow").Rect!;
        _goodsPoint = picture.Node("pointRoot/goodsPoint");
        _teamPoint = picture.Node("pointRoot/teamPoint");
        listeners.Add(Events.KEEP_CUSTOM_SETTING, RefreshLittleMap);
        // The editor hears the first event later than this map does, and only then keeps its changes.
        listeners.Add(Events.Custom_Setting, RefreshLittleMap);
    }

    protected override void OnStart()
    {
        StartRoutine(LoadWhenPlayerIsThere());
        RefreshLittleMap();
    }

    protected override void OnFrame()
    {
        if (!_isInit || CharacterManager.GetLocalCharacter() is not { } player) return;
        UpdatePlayerIn5v5LittleMap(player.Transform);
        UpdateTeamIn5v5LittleMap(player);
    }

    protected override void OnDestroyed()
    {
        listeners.Clear();
        ResHelper.UnloadAsset(pictureUrl);
    }

    IEnumerator LoadWhenPlayerIsThere()
    {
        yield return Wait.Until(static () => CharacterManager.GetLocalCharacter() != null);
        LoadMapCfg();
    }

    /// <summary>
    /// Runs once, from the routine. If the network manager or the map's row is missing it returns
    /// early, _isInit stays false and the map does not follow anyone.
    /// </summary>
    void LoadMapCfg()
    {
        if (TavrinNetworkManager.Instance is not { } network) return;
        Log.log("当前的地图id是", network.mapID);
        if (!Configs.BattleMap.TryGetValue(network.mapID, out var row)) return;
        _trs5V5Map.SceneObject.Get<RawImage>()!.Picture = ResHelper.LoadTexture(pictureUrl = row.Url);
        _trs5V5Map.SizeDelta = new Vector2(row.LittleMapSize[0], row.LittleMapSize[1]);
        _mapSize = new Vector2(row.MapSize[0], row.MapSize[1]) / 2;
        _mapOffset = new Vector2(row.LittleOffset);
        _mapMapping = new Vector2(row.LittleMapping);
        // Must follow the sizes above, because each point is placed through CalculationPos.
        InitGoodsRefreshPoint(row.Id);
        _isInit = true;
    }

    /// <summary>
    /// Clones one point per entry beside the template; a null list counts as empty. Weapon points
    /// get the epic label in yellow, and the other types except None get the rare one in green.
    /// </summary>
    void InitGoodsRefreshPoint(int mapId)
    {
        foreach (var (type, position, _) in AgainstGoodsConfigCache.Instance.GetGoodsRefreshPoint(mapId) ?? [])
        {
            if (type == AgainstRefreshPointType.None) continue;
            var isWeapon = type == AgainstRefreshPointType.Weapon;
            var point = _goodsPoint.Instantiate(_goodsPoint.Parent);
            point.Active = true;
            point.Rect!.AnchoredPosition = CalculationPos(position);
            point.Node<Image>("img").Show(HudPictures.Path("battleteam", isWeapon ? "5v5_pingzhi_shishi_img" : "5v5_pingzhi_xiyou_img"));
            var label = point.Node<LocalizationText>("name");
            label.KeyInt = isWeapon ? EpicText : RareText;
            label.Color = isWeapon ? epicYellow : rareGreen;
        }
    }

    /// <summary>
    /// Scales each axis by its share of half the world: at 25 metres, with a half size of 50 and a
    /// mapping of 200, the result is 100.
    /// </summary>
    Vector2 CalculationPos(Vector3 v) => v.XZ() * _mapMapping / _mapSize;

    /// <summary>The picture scrolls to keep him in the middle, until its edge is reached.</summary>
    void UpdatePlayerIn5v5LittleMap(Transform player)
    {
        var place = CalculationPos(player.Position);
        _trs5V5Arrow.TurnTo(-player.Euler.Y);
        _trs5V5Arrow.AnchoredPosition = place;
        // The picture moves against the player, but no farther than _mapOffset. With an offset of
        // 60 and a place of 100 it scrolls by 60, and the arrow, its child, stands 40 off the
        // middle.
        _trs5V5Map.AnchoredPosition = -Vector2.Clamp(place, -_mapOffset, _mapOffset);
    }

    void UpdateTeamIn5v5LittleMap(CharacterNetCore player)
    {
        var team = CharacterManager.GetSelfTeamPlayerByTeamId(player.CharData.TeamId) ?? [];
        // FindAll returns a list of its own, so _teamData can shrink inside the loop. The local
        // character's own point goes too, as he may have changed to someone who was listed as a
        // mate. A null team removes all points.
        foreach (var leaver in _teamData.FindAll(known => known.Mate == player || !team.Contains(known.Mate)))
        {
            leaver.Point.SceneObject.Destroy();
            _teamData.Remove(leaver);
        }
        // Only mates without a point get a new one, so points are reused from frame to frame.
        foreach (var mate in team)
            if (mate != player && !_teamData.Exists(known => known.Mate == mate)) _teamData.Add(new TeamInfo5v5(mate, _teamPoint.Instantiate(_teamPoint.Parent)));
        foreach (var mate in _teamData) mate.Refresh(CalculationPos(mate.Mate.Transform.Position));
    }

    void RefreshLittleMap() => CustomSettingData.Instance.Place(eCustomSelectType.Map, _trsLittleMap, Transform.Position.Z);
}
