/*
 * Keeps the poison circle and the safe zone in map units, and derives from them the guide line to
 * safety, the compass flag and the poison bar. UpdateSafeTime sets both circles when a shrinking
 * is announced, RpcUpdateCircle then updates the current poison and draws the circles, and the two
 * time events drive the bar's clock and progress. _updatePoisonHint combines this state with the
 * player's point, and must be called repeatedly to keep up with him.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.World;

namespace Tavrin.Ui;

/// <summary>The poison circle, the safe zone, and the way from one to the other.</summary>
sealed class MapZones(BattleMap map)
{
    static readonly Vector3 guideOffset = new(-138, -14.5f, 0);

    readonly MapCircle safeBigMapRect = map.Picture.Node<MapCircle>("switch/safe"), poisonBigRect = map.Picture.Node<MapCircle>("switch/poison");
    readonly UiRect whiteline = map.Picture.Node("whiteline").Rect!, recSafe = map.SceneObject.Node("bgCompass/Compass/recSafe").Rect!;
    readonly PoisonBar poisonBar = new(map.SceneObject.Node("littleMap/bgPoisonHint"));

    /// <summary>In map units from the lower left corner. The first two are the poison as it was when this shrinking began.</summary>
    Vector2 initCurPoisonCirclePos, curPoisonPos, curSafePos;
    float initCurPoisonRadius, curPoisonRadius, curSafeRadius;
    float poisonMoveTotalTime = 100;
    bool isStartCircleMove, startRefreshPoisonCircle;

    public void Listen(Subscriptions listeners)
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
        var centre = position.XZ() * map.threeDMap.xRate;
        var size = scale.XZ() * map.threeDMap.xRate;
        if (name == "Safe") safeBigMapRect.Show(centre, size);
        if (name != "Poison") return;
        poisonBigRect.Show(centre, size);
        // The drawn circle counts from the map's centre, but the player's point counts from the
        // lower left corner, so the stored place is shifted before the two are compared.
        curPoisonPos = centre + BigMap.Centre;
        // The scale holds the circle's full width, not its radius.
        curPoisonRadius = size.X / 2;
    }

    void UpdateSafeTime(MapUpdateSafeModel model)
    {
        startRefreshPoisonCircle = true;
        curSafePos = map.threeDMap.ConVert3DPosTo2DPosTest(model.innerPos) + BigMap.Centre;
        // Both copies start equal. RpcUpdateCircle later changes only the current one, and the
        // initial one stays as the fixed start for PartOfTheWay.
        curPoisonPos = initCurPoisonCirclePos = map.threeDMap.ConVert3DPosTo2DPosTest(model.outerPos) + BigMap.Centre;
        curSafeRadius = model.innerRadius * map.threeDMap.xRate;
        curPoisonRadius = initCurPoisonRadius = model.outerRadius * map.threeDMap.xRate;
        poisonMoveTotalTime = model.circleMoveTotalTime;
        poisonBar.Root.Active = true;
        poisonBar.updatePoisonPerson();
    }

    void onRefreshPoisonLeftTime(int seconds)
    {
        poisonBar.Root.Active = true;
        poisonBar.ShowTime(seconds);
    }

    void onRefreshPoisonToSafeLeftTime(float secondsLeft)
    {
        isStartCircleMove = secondsLeft > 0;
        // The limits are reversed because the time counts down: with 100 seconds in all and 25
        // left, the part is 0.75. At 0 seconds left the bar goes back to its start.
        poisonBar.ShowProgress(isStartCircleMove ? Maths.InverseLerp(poisonMoveTotalTime, 0, secondsLeft) : 0);
    }

    /// <summary>The effect hides with the corner map.</summary>
    void OnShowGuideVFX(GuideType type, SceneObject effect)
    {
        if (type != GuideType.Shrink) return;
        effect.SetParent(poisonBar.Root);
        effect.Transform.SetLocal(guideOffset, Quaternion.Identity, Vector3.One);
    }

    public void _updatePoisonHint()
    {
        // Before the first UpdateSafeTime the safe zone is still a point of radius 0 at the
        // corner, and would send the player there.
        if (!startRefreshPoisonCircle) return;
        var player = map.bigMapArrow.Point;
        var fromCentre = Vector2.Distance(player, curSafePos);
        var isOutside = fromCentre > curSafeRadius;
        whiteline.SceneObject.Active = recSafe.SceneObject.Active = isOutside;
        if (!isOutside)
        {
            poisonBar.ShowSafe();
            return;
        }
        // The nearest point of the safe zone's border. With a radius of 50 and the player 200 from
        // the centre it lies a quarter of the way out. He is outside here, so the distance is
        // above the radius and the fraction below 1.
        var border = Vector2.Lerp(curSafePos, player, curSafeRadius / fromCentre);
        BattleMap.DrawLine(whiteline, player, border);
        map.compass.setCompassFlag(recSafe, curSafePos - player);
        var isInPoison = Vector2.Distance(player, curPoisonPos) > curPoisonRadius;
        // In the poison the marker stands at the bar's start while the circle rests; once it
        // moves, null keeps the marker where it last was.
        float? part = !isInPoison ? PartOfTheWay(player) : isStartCircleMove ? null : 0;
        poisonBar.ShowOutside(map.threeDMap.calculateTwoDotDisance(player, border), part, isInPoison);
    }

    /// <summary>0 where the poison began, 1 at the safe zone, along the line from its centre through the player.</summary>
    float PartOfTheWay(Vector2 player)
    {
        var start = CalculatePoison.CalIntersectIbLineAndCircle(initCurPoisonCirclePos, initCurPoisonRadius, curSafePos, curSafeRadius, player);
        // If the start is 300 from the safe centre and the safe radius is 100, the way is 200
        // long, and a player 50 from the start is at 0.25.
        return Maths.InverseLerp(0, Vector2.Distance(start, curSafePos) - curSafeRadius, Vector2.Distance(start, player));
    }
}
