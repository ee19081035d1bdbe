/*
 * Runs the circle's levels on the server with two routines that hand over to each other through a
 * pair of flags. SafeTimer waits out the first row's time, starts the poison, then takes the
 * levels in turn: it draws the safe circle, counts down and sets isStartPoisonTimer. PoisonTimer
 * then shrinks the outer circle frame by frame until its radius meets the inner one, and sets
 * isStartSafeTimer, on which SafeTimer goes on. Clients learn of this through synchronised fields
 * and calls. The setting has to be read in onServerInit before the battle's start event comes.
 */
using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.World;

// The levels: countdown, shrinking, and the next safe circle.
public sealed partial class PoisonCircle
{
    /// <summary>
    /// Counts the first draw too: that one and up to 100,000 more, all within one frame. If none
    /// lands near enough to the player, the last one stands.
    /// </summary>
    const int MostDrawsForANewPlayer = 100_001;

    readonly Subscriptions serverListeners = new();
    /// <summary>A host's client side has routines of its own, which outlive these.</summary>
    readonly List<Routine> serverRoutines = [];
    /// <summary>Seconds that are left of the shrinking.</summary>
    float mCircleMoveTime;
    /// <summary>The next level may be chosen.</summary>
    bool isStartSafeTimer;
    /// <summary>The circle shrinks.</summary>
    bool isStartPoisonTimer;

    /// <summary>Server: the metres by which the radius shrank in its last step.</summary>
    float frameSpeed { get; set; }

    PoisonCircleLevel Level => poisonCircleLevels[LevelIndex];

    public override void onServerInit()
    {
        PoisonCircleSetting = PoisonCircleSetting.Read();
        if (LevelIndex >= poisonCircleLevels.Length) return;
        mRadius_outer = Level.CircleRadius;
        // Equal to the outer radius, so SafeTimer's loop, which asks that the last shrinking be
        // complete, lets the first level begin.
        mRadius_inner = Level.CircleRadius;
        mCircleMoveTime = Level.CircleMoveTime;
        PlaceCircles();
    }

    public override void onServerAddListener()
    {
        serverListeners.Add(Events.SERVER_START_BATTLE, StartPoisonCircle);
        serverListeners.Add(Events.SERVER_END_BATTLE, OnEndBattle);
    }

    public override void onServerRemoveListener() => serverListeners.Clear();

    public override void onServerClear() => StopServerRoutines();

    /// <summary>Server: begins the wait before the poison.</summary>
    void StartPoisonCircle()
    {
        if (!IsServer || poisonCircleLevels.Length == 0) return;
        SceneObject.Active = true;
        StopServerRoutines();
        isStartSafeTimer = true;
        // In this order: a shrinking that has ended is turned off before it takes another step.
        serverRoutines.Add(StartRoutine(SafeTimer()));
        serverRoutines.Add(StartRoutine(PoisonTimer()));
        isStartBattle = true;
    }

    void OnEndBattle()
    {
        StopServerRoutines();
        EngineLog.Info("End Battle Stop Poison Circle Damge");
    }

    /// <summary>
    /// Ends the damage as well, since StartPoison puts its routine in the same list. TakeDamge also
    /// reads the empty list as the sign to leave off in the middle of its players.
    /// </summary>
    void StopServerRoutines()
    {
        serverRoutines.ForEach(StopRoutine);
        serverRoutines.Clear();
    }

    IEnumerator SafeTimer()
    {
        yield return Wait.Seconds(poisonCircleLevels[0].PoisonSafeTime);
        StartPoison();
        // Row 0 is only the start: with four rows, levels 1 to 3 are played. The radius needs no
        // tolerance, because StepRadius ends on exactly the safe radius.
        while (LevelIndex < poisonCircleLevels.Length - 1 && mRadius_outer <= Level.CircleRadius)
        {
            Advance();
            // By the clock: waits of one second each would add up their overshoots.
            for (var due = Time.Now + 1; mPoisonSafeTime > 0; due++)
            {
                while (Time.Now < due) yield return null;
                mPoisonSafeTime--;
            }
            isStartPoisonTimer = true;
            isStartSafeTimer = false;
            EventCenter.fire(Events.MSG_POISON_CIRCLE_SHRUNK_START);
            while (!isStartSafeTimer) yield return null;
        }
        Finish();
    }

    /// <summary>
    /// LevelIndex goes up first, because Level and all that is read from it below follow it. The
    /// new centre is drawn around the outer circle as the last shrinking left it.
    /// </summary>
    void Advance()
    {
        LevelIndex++;
        EventCenter.fire(Events.MSG_POISON_CIRCLE_SHRUNK_END);
        EventCenter.fire(Events.PoisonCircleLvChange, LevelIndex);
        mRadius_inner = Level.CircleRadius;
        mPoint_inner = CalcPoisonCenterPoint();
        isStartPoisonTimer = false;
        mPoisonSafeTime = Level.PoisonSafeTime;
        mCircleMoveTime = Level.CircleMoveTime;
        mCircleMoveTotalTime = Level.CircleMoveTime;
        OnPoisonCircleChanged();
        UpdateLevel = LevelIndex;
        EventCenter.fire(Events.PosionCircleChangeComplete, InnerCenter);
    }

    /// <summary>The damage goes on, with the last radius.</summary>
    void Finish()
    {
        EventCenter.fire(Events.MSG_POISON_CIRCLE_SHRUNK_END);
        isStartPoisonTimer = false;
        isStartSafeTimer = false;
        // The damage is reckoned from mPoint_outer and mRadius_outer, not from these objects, so
        // it is not changed by this.
        PoisonArea.LocalScale = Vector3.Zero;
        SafeArea.LocalScale = Vector3.Zero;
    }

    /// <summary>To a host's player who is a beginner the circle comes if it can.</summary>
    Vector2 CalcPoisonCenterPoint()
    {
        var centre = GetPointByLevel();
        if (Level.FindPointRadius < 1 || FindNewPlayer() is not { } player) return centre;
        for (var draws = 1; draws < MostDrawsForANewPlayer && Vector2.Distance(centre, player) > Level.FindPointRadius; draws++)
            centre = GetPointByLevel();
        return centre;
    }

    Vector2 GetPointByLevel() => PoisonCircleRules.DrawCentre(Level, LevelIndex, mPoint_outer, mRadius_outer);

    Vector2? FindNewPlayer()
    {
        // Only a host has both sides, so a server without a client leaves the draw to chance.
        if (!IsClient || CharacterDataManager.instance is not { IsBeginner: true }) return null;
        if (CharacterManager.GetLocalCharacter() is not { } player || !CalcInSafe(player.Transform.Position)) return null;
        return FromWorld(player.Transform.Position);
    }

    IEnumerator PoisonTimer()
    {
        while (true)
        {
            // While the component is disabled the shrinking pauses with its time left unspent, and
            // SafeTimer waits for it.
            if (Enabled && isStartPoisonTimer) Shrink(Time.Delta);
            yield return null;
        }
    }

    /// <summary>
    /// The radius is stepped with the time left before the frame, the centre with the time left
    /// after it, so the subtraction must stay between them. From 100 m to 50 m with 10 s left, a
    /// frame of 0.1 s takes off 50 / 10 * 0.1 = 0.5 m; the next takes 49.5 / 9.9 * 0.1, again 0.5
    /// m. With no time left, one step ends it.
    /// </summary>
    void Shrink(float seconds)
    {
        var radius = PoisonCircleRules.StepRadius(mRadius_outer, mRadius_inner, mCircleMoveTime, seconds);
        frameSpeed = mRadius_outer - radius;
        mRadius_outer = radius;
        mCircleMoveTime -= seconds;
        remainCircleMoveTime = mCircleMoveTime;
        mPoint_outer = PoisonCircleRules.StepCentre(mPoint_outer, mRadius_outer, mPoint_inner, mRadius_inner, mCircleMoveTime, seconds);
        OnPoisonCircleChanged();
        if (mRadius_outer > mRadius_inner) return;
        isStartSafeTimer = true;
        EngineLog.Info($"毒圈级别:{LevelIndex + 1}, {Level.PoisonSafeTime}秒后开始缩圈!");
    }

    void OnPoisonCircleChanged()
    {
        drawCircle(PoisonArea, mPoint_outer, mRadius_outer);
        drawCircle(SafeArea, mPoint_inner, mRadius_inner);
        Rpc_OnPoisonCircleChanged();
    }

    void drawCircle(Transform circle, Vector2 centre, float radius)
    {
        // Comes before the call, which sends the position and scale read back from the object.
        Place(circle, centre, radius);
        RpcUpdateCircle(circle.SceneObject.Name, circle.LocalPosition, circle.LocalScale);
    }
}
