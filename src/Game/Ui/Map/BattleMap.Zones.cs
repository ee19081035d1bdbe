/*
 * Shows the poison and safe circles and guides a player who stands outside the safe zone.
 * CreateZones must run before ListenToZones, whose listeners bind to the poisonBar it makes.
 * UpdateSafeTime stores both circles when a shrink is announced, RpcUpdateCircle follows the
 * moving poison, and two countdowns feed the bar and the announcement. _updatePoisonHint compares
 * that state with the player's point to set the line, the compass marker and the bar.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.World;

namespace Tavrin.Ui;

// The poison circle, the safe zone, and the way from one to the other.
public sealed partial class BattleMap
{
    const int ShrinksSoonText = 339, ShrinksText = 340;
    const int WarningSeconds = 30;

    static readonly Vector3 guideOffset = new(-138, -14.5f, 0);

    MapCircle safeBigMapRect = null!, poisonBigRect = null!;
    UiRect whiteline = null!, recSafe = null!;
    PoisonBar poisonBar = null!;
    MapAnnouncement poisonAnnoRec = null!;

    /// <summary>In map units from the lower left corner. The first two are the poison as it was when this shrinking began.</summary>
    Vector2 initCurPoisonCirclePos, curPoisonPos, curSafePos;
    /// <summary>
    /// RpcUpdateCircle overwrites the cur poison values as the circle moves; the initCur ones stay
    /// until the next UpdateSafeTime, so progress is measured from a fixed edge.
    /// </summary>
    float initCurPoisonRadius, curPoisonRadius, curSafeRadius;
    float poisonMoveTotalTime = 100;
    bool isStartCircleMove, startRefreshPoisonCircle;

    void CreateZones()
    {
        safeBigMapRect = map.Node<MapCircle>("switch/safe");
        poisonBigRect = map.Node<MapCircle>("switch/poison");
        whiteline = map.Node("whiteline").Rect!;
        recSafe = SceneObject.Node("bgCompass/Compass/recSafe").Rect!;
        poisonBar = new(SceneObject.Node("littleMap/bgPoisonHint"));
        poisonAnnoRec = SceneObject.Node<MapAnnouncement>("bgAnnounce/poison");
    }

    void ListenToZones()
    {
        listeners.Add(Events.MAP_UPDATE_CIRCLE, RpcUpdateCircle);
        listeners.Add(Events.MAP_UPDATE_SAFE_TIME, UpdateSafeTime);
        listeners.Add(Events.UPDATE_REMAIN_SAFE_TIME, onRefreshPoisonLeftTime);
        listeners.Add(Events.UPDATE_POISON_MOVE_TIME, onRefreshPoisonToSafeLeftTime);
        listeners.Add(Events.MAP_INIT_PLAYER_INMAP, poisonBar.updatePoisonPerson);
        listeners.Add(Events.SERVER_START_BATTLE, poisonBar.updatePoisonPerson);
        listeners.Add(Events.MSG_GUIDE_VIEW_VFX_SHOW, OnShowGuideVFX);
    }

    /// <summary>The circles' places count from the map's centre.</summary>
    void RpcUpdateCircle(string name, Vector3 position, Vector3 scale)
    {
        var centre = position.XZ() * threeDMap.xRate;
        var size = scale.XZ() * threeDMap.xRate;
        if (name == "Safe") safeBigMapRect.Show(centre, size);
        if (name != "Poison") return;
        poisonBigRect.Show(centre, size);
        // The drawn circle counts from the map's centre but the player's point from its corner, so
        // 540 is added each way. The size is a diameter, hence the half below.
        curPoisonPos = centre + BigMap.Centre;
        curPoisonRadius = size.X / 2;
    }

    void UpdateSafeTime(MapUpdateSafeModel model)
    {
        startRefreshPoisonCircle = true;
        curSafePos = threeDMap.ConVert3DPosTo2DPosTest(model.innerPos) + BigMap.Centre;
        curPoisonPos = initCurPoisonCirclePos = threeDMap.ConVert3DPosTo2DPosTest(model.outerPos) + BigMap.Centre;
        curSafeRadius = model.innerRadius * threeDMap.xRate;
        curPoisonRadius = initCurPoisonRadius = model.outerRadius * threeDMap.xRate;
        poisonMoveTotalTime = model.circleMoveTotalTime;
        poisonBar.Root.Active = true;
        poisonBar.updatePoisonPerson();
    }

    void onRefreshPoisonLeftTime(int seconds)
    {
        poisonBar.Root.Active = true;
        poisonBar.ShowTime(seconds);
        // Only two moments are announced: 30 seconds ahead and the start at 0. Other values just
        // update the time.
        if (seconds is not (0 or WarningSeconds)) return;
        // They stand in one place.
        bombAnnoRec.SceneObject.Active = false;
        poisonAnnoRec.ShowAnnounceEffect(LanguageUtil.GetDescTextByKey(seconds == 0 ? ShrinksText : ShrinksSoonText));
    }

    void onRefreshPoisonToSafeLeftTime(float secondsLeft)
    {
        isStartCircleMove = secondsLeft > 0;
        // With a total of 100 and 25 seconds left this gives 0.75; once no time is left the bar
        // gets 0.
        poisonBar.ShowProgress(isStartCircleMove ? Maths.InverseLerp(poisonMoveTotalTime, 0, secondsLeft) : 0);
    }

    /// <summary>The effect hides with the corner map.</summary>
    void OnShowGuideVFX(GuideType type, SceneObject effect)
    {
        if (type != GuideType.Shrink) return;
        effect.SetParent(poisonBar.Root);
        effect.Transform.SetLocal(guideOffset, Quaternion.Identity, Vector3.One);
    }

    void _updatePoisonHint()
    {
        if (!startRefreshPoisonCircle) return;
        var player = bigMapArrow.Point;
        var fromCentre = Vector2.Distance(player, curSafePos);
        var isOutside = fromCentre > curSafeRadius;
        whiteline.SceneObject.Active = recSafe.SceneObject.Active = isOutside;
        if (!isOutside)
        {
            poisonBar.ShowSafe();
            return;
        }
        // Outside, fromCentre exceeds the radius, so the fraction stays below 1: radius 100 and
        // distance 250 give 0.4, a point 100 units from the centre.
        var border = Vector2.Lerp(curSafePos, player, curSafeRadius / fromCentre);
        DrawLine(whiteline, player, border);
        compass.setCompassFlag(recSafe, curSafePos - player);
        var isInPoison = Vector2.Distance(player, curPoisonPos) > curPoisonRadius;
        // Between the circles the player's own share of the way counts. In the poison it is 0
        // while the circle rests and null while it moves, when onRefreshPoisonToSafeLeftTime
        // reports the progress.
        float? part = !isInPoison ? PartOfTheWay(player) : isStartCircleMove ? null : 0;
        poisonBar.ShowOutside(threeDMap.calculateTwoDotDisance(player, border), part, isInPoison);
    }

    /// <summary>0 where the poison began, 1 at the safe zone, along the line from its centre through the player.</summary>
    float PartOfTheWay(Vector2 player)
    {
        // If start lies 500 from the safe centre, the radius is 100 and the player is 200 from
        // start, the way is 400 long and the result 0.5.
        var start = CalculatePoison.CalIntersectIbLineAndCircle(initCurPoisonCirclePos, initCurPoisonRadius, curSafePos, curSafeRadius, player);
        return Maths.InverseLerp(0, Vector2.Distance(start, curSafePos) - curSafeRadius, Vector2.Distance(start, player));
    }
}
