/*
 * Draws the passing things on the map's picture in reaction to the events that Listen subscribes
 * to. World positions go through map.threeDMap to become map points, where a scene object is then
 * placed: a fixed one for areas and the route, a copy of a template for swords and revealed
 * enemies, a loaded one for quick marks. refreshMarkInfo has to be called repeatedly, since it
 * ages the quick marks and decides which sword marks are visible.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Social;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>What comes and goes on the map: the hot zone, bombs, the airship's route, energy swords, revealed enemies and quick marks.</summary>
sealed class MapOverlays(BattleMap map)
{
    const float QuickMarkScale = 0.6f;

    readonly List<Image> lstRecBuff = [];
    /// <summary>
    /// One mark for each sword that has reported itself while waiting. The entry stays when the
    /// sword is drawn, and its mark is used again if the sword waits once more.
    /// </summary>
    readonly Dictionary<NetworkIdentity, SceneObject> swords = [];
    readonly MarkStore<TimedMark> quickMarks = new();
    readonly MapCircle goodsRefreshAreaRec = map.Picture.Node<MapCircle>("refreshArea"), bombAreaRec = map.Picture.Node<MapCircle>("bombArea");
    readonly UiRect airLineRec = map.Picture.Node("airLine").Rect!;
    readonly SceneObject swordMark = map.Picture.Node("recSwords/recSword");
    readonly SceneObject buffMarkRec = map.Picture.Node("recShowPos/recShow"), recQuickMark = map.Picture.Node("recQuickMark");

    public void Listen(Subscriptions listeners)
    {
        listeners.Add(Events.UpdateHotZoneCircle, updateHotGoodsArea);
        listeners.Add(Events.UpdateBombingArea, updateBombArea);
        listeners.Add(Events.HideBombingArea, hideBombArea);
        listeners.Add(Events.UPDATE_ROUTES, updateAirLine);
        listeners.Add(Events.AIRPLANE_PARACHTING_OVER, updateAirLineOver);
        listeners.Add(Events.FOUND_ENERGY_SWORD, MarkSword);
        listeners.Add(Events.MAP_SHOW_PLAYER_POSITION, buffShowPos);
        listeners.Add(Events.Send_To_Map_Mark, updateQuickMark);
        listeners.Add(Events.ROOM_STATE_CHANGE, (_, _) => quickMarks.Clear());
    }

    public void refreshMarkInfo()
    {
        foreach (var mark in quickMarks.All) mark.Age();
        // MarkSword only makes and places marks; visibility is settled here, in both directions.
        foreach (var (sword, mark) in swords) mark.Active = IsWaiting(sword);
    }

    /// <summary>Each sword reports itself every second. Its light is seen from everywhere, and so is its mark.</summary>
    void MarkSword(NetworkIdentity sword, bool isNear)
    {
        if (!IsWaiting(sword)) return;
        if (!swords.TryGetValue(sword, out var mark))
        {
            swords[sword] = mark = swordMark.Instantiate(swordMark.Parent);
            map.KeepSize(mark.Transform);
        }
        // Runs for a known sword as well, so a sword that now lies elsewhere takes its mark along
        // at its next report.
        mark.Rect!.AnchoredPosition = map.threeDMap.ConVert3DPosTo2DPos(sword.Transform.Position);
    }

    /// <summary>Nobody has drawn it. One that was lies beside its bearer's box as ordinary goods.</summary>
    static bool IsWaiting(NetworkIdentity sword) => sword.IsAlive() && sword.Get<Item>() is { OwnerId: < 1, ClientBehaviour: EnergySwordGoodsBehaviour };

    void updateHotGoodsArea(HotZonePosition? zone)
    {
        if (zone == null) Log.logError("高占区数据为空");
        else ShowArea(goodsRefreshAreaRec, zone.Position, zone.Radius);
    }

    /// <summary>
    /// The centre comes as a flat pair. Its Y goes into Z, because the conversion to map points
    /// reads X and Z.
    /// </summary>
    void updateBombArea(Vector2 centre, int radius, int lifeTime, int bombTime) => ShowArea(bombAreaRec, new(centre.X, 0, centre.Y), radius);

    void hideBombArea() => bombAreaRec.SceneObject.Active = false;

    /// <summary>
    /// The circle is given its full width, hence twice the radius: 50 metres at 2 map units a metre
    /// make 200.
    /// </summary>
    void ShowArea(MapCircle circle, Vector3 centre, float radius) => circle.Show(map.threeDMap.ConVert3DPosTo2DPos(centre), new(2 * radius * map.threeDMap.xRate));

    /// <summary>Of the four way points, players can jump between the middle two.</summary>
    void updateAirLine(Vector3[]? points)
    {
        // One to three points pass the first test but not this pattern; the line then stays as it
        // was and nothing is logged.
        if (points is not { Length: > 0 }) Log.logError("航线数据为空");
        else if (points is [_, var start, var end, _, ..]) BattleMap.DrawLine(airLineRec, map.threeDMap.ConVert3DPosTo2DPos(start), map.threeDMap.ConVert3DPosTo2DPos(end));
    }

    void updateAirLineOver() => airLineRec.SceneObject.Active = false;

    /// <summary>After a reconnect the airship may have set out before the map was made.</summary>
    public void ShowRouteUnderWay()
    {
        // The pattern also fails when there is no manager or no way point yet, so an early call
        // neither draws a line nor logs an error.
        if (BattleHelper.GetNetManager<ParachutingManager>() is { parachutingState: not (ParachutingState.None or ParachutingState.Over), wayPointList.Count: > 0 } flight)
            updateAirLine([.. flight.wayPointList]);
    }

    /// <summary>The marker fades where the enemy was; it does not follow him.</summary>
    void buffShowPos(float seconds, uint netId)
    {
        if (CharacterManager.GetCharacterClient(netId) is not { } enemy)
        {
            Log.log("找不到对应的core或者coreTransform");
            return;
        }
        // An inactive marker is a free one. A new copy is made only while all the others are still
        // fading, so the list grows no longer than the largest number shown at once.
        var marker = lstRecBuff.FindLast(static marker => !marker.SceneObject.Active);
        if (marker == null) lstRecBuff.Add(marker = buffMarkRec.Instantiate(buffMarkRec.Parent).Get<Image>()!);
        Log.log("时间显示", seconds);
        marker.Rect.AnchoredPosition = map.threeDMap.ConVert3DPosTo2DPos(enemy.Transform.Position);
        // The last fade left a reused marker at alpha 0.
        marker.SetAlpha(1);
        marker.SceneObject.Active = true;
        // With this ease the alpha falls slowly at first: after half the time it is 1 - 0.5 * 0.5
        // = 0.75. Switching the marker off at the end is what frees it for the search above.
        Tweens.Value(1, 0, seconds, marker.SetAlpha, marker).SetEase(EEase.InQuad).OnComplete(() => marker.SceneObject.Active = false);
    }

    void updateQuickMark(uint netId, int markId, Vector3 position)
    {
        if (Configs.QuickTag.TryGetValue(markId, out var kind))
            quickMarks.Take(netId, kind, () => CreateQuickMark(markId)).rec.AnchoredPosition = map.threeDMap.ConVert3DPosTo2DPos(position);
        else Log.logError("快捷标记表id有误");
    }

    TimedMark CreateQuickMark(int markId)
    {
        var mark = new TimedMark(ResHelper.LoadGameObject(BATTLE_RES_PATH.QUICK_MARK, recQuickMark.Transform)!);
        // Marks of other ids keep the pictures that the loaded object brings.
        if (markId is QuickTags.Enemy or QuickTags.Item)
        {
            mark.imgBg.Show(TimedMark.Picture(markId == QuickTags.Enemy ? "diren" : "wuping"));
            mark.imgTag.Show(TimedMark.Picture(markId == QuickTags.Enemy ? "gantanhao" : "hezi"));
        }
        mark.go.Node("Panel/imgBg1").Active = false;
        mark.go.Node("Panel").Transform.LocalScale = new(QuickMarkScale, QuickMarkScale, 1);
        map.KeepSize(mark.rec);
        return mark;
    }
}
