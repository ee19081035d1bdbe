using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.View;

// The kill-cam's flight: back from the body, then to the killer; or round the body, if there is none.
public sealed partial class CameraController
{
    const float KillerHeadMetres = 1.8f, ChestMetres = 0.5f;

    /// <summary>Of the way to a wall, so that it does not fill the picture.</summary>
    const float BeforeWallShare = 0.9f;

    /// <summary>Of what hides him, only what stands this near to the camera is left out. A whole town is not.</summary>
    const float ClearedMetres = 8;

    /// <summary>How briskly the view turns, as shares a second.</summary>
    const float TurnToBodyRate = 10, BackAwayTurnRate = 30, FlightTurnRate = 7, NearKillerTurnRate = 5;

    readonly List<STimer> gazeTimer = [];
    /// <summary>The killer, or this camera when there is none.</summary>
    Transform? gazeTarget;
    /// <summary>Whom the view rests on: first the body, then the killer.</summary>
    Transform? gazeFigure;
    /// <summary>It stays whole while the view passes over it on the way to the killer.</summary>
    Transform? gazeBody;
    /// <summary>How far a swimmer's body floats above his feet.</summary>
    float afloatMetres;

    /// <summary>Leaves the dead local player, and shows who killed him.</summary>
    public void SetGazeTarget(uint targetId)
    {
        if (CharacterManager.GetLocalCharacter() is not { } me) return;
        if (!m_Actor.IsAlive())
        {
            Log.log("凝视对象丢失！");
            return;
        }
        var killer = targetId == me.NetId ? null : CharacterManager.GetCharacterClient(targetId);
        gazeTarget = killer?.Transform ?? Transform;
        Log.log($"凝视ID：{targetId}--->凝视名字：：：{gazeTarget.Name}");
        gazeFigure = gazeBody = m_Actor.Transform;
        afloatMetres = m_Actor.PoseState == eActorState.Swimming ? GameSettings.Instance.BattleSetting.SwimmingWaterDepth : 0;
        m_Actor = null;
        ForgetTarget();

        var config = GazeConfig.Read();
        if (killer != null) BackAway(config, gazeFigure, killer.Transform);
        else Orbit(config, gazeFigure);
    }

    public void StopAllGazeTimer()
    {
        foreach (var timer in gazeTimer) STimer.DeleteTimer(timer);
        gazeTimer.Clear();
        gazeTarget = gazeFigure = gazeBody = null;
    }

    /// <summary>Turns toward a point, by <paramref name="rate"/> of what is left in a second.</summary>
    public void LerpLookAt(Vector3 point, float rate) =>
        Transform.Rotation = Maths.Slerp(Transform.Rotation, Maths.LookRotation(point - Transform.Position), MathF.Min(1, Time.Delta * rate));

    /// <summary>A spectator's rig replaces this one before its flight is over. The sound must not stay away for that.</summary>
    protected override void OnDestroyed()
    {
        if (gazeTimer.Count > 0) EndGaze();
    }

    static float curve(float t) => t * t * (3 - 2 * t);

    /// <summary>The camera's place, or one before the wall that hides the body from there. It looks down from it, as the body would fill a view from beside it.</summary>
    static Vector3 BeforeWall(Vector3 body, Vector3 camera)
    {
        var before = Toward(body, camera);
        return before == camera ? camera : Toward(before, before with { Y = camera.Y });
    }

    /// <summary>The goal, or a place before the wall on the way there.</summary>
    static Vector3 Toward(Vector3 from, Vector3 goal)
    {
        var walls = LayerHelper.GetLayerMask(ELayer.Default) | LayerHelper.GetLayerMask(ELayer.Terrain);
        return Physics.Raycast(from, Maths.Normalize(goal - from), out var wall, Vector3.Distance(from, goal), walls, triggers: false) ? Maths.Lerp(from, wall.Point, BeforeWallShare) : goal;
    }

    static Vector3 HeadOf(Transform killer) => killer.Position + Vector3.UnitY * KillerHeadMetres;

    Vector3 BodyOf(Transform figure) => figure.Position + Vector3.UnitY * afloatMetres;

    void ClearGaze()
    {
        // When it rests at last, what has been left out stays so: it may stand right before the camera.
        if (FPCamera is not { } camera || !gazeFigure.IsAlive()) return;
        var way = gazeFigure.Position + Vector3.UnitY * (gazeFigure == gazeTarget ? KillerHeadMetres : ChestMetres) - Transform.Position;
        var metres = MathF.Min(ClearedMetres, way.Length());
        LeaveOut(camera, gazeFigure, Transform.Position + Maths.Normalize(way) * metres, metres);
        camera.Cutaway = camera.Cutaway with { Body = gazeBody };
    }

    /// <param name="figure">Whoever has died in the air still falls.</param>
    void BackAway(GazeConfig config, Transform figure, Transform killer)
    {
        var body = BodyOf(figure);
        var end = body + Maths.Normalize(body - killer.Position) * config.BackMetres + Vector3.UnitY * config.RiseMetres;
        var start = Transform.Position;
        var way = BeforeWall(body, end with { Y = start.Y + MathF.Abs(end.Y - start.Y) }) - start;
        GazeFor(config.ApproachMilliseconds, Step, then: () => Focus(config, BodyOf(figure), killer, start));

        void Step(float progress)
        {
            LerpLookAt(BodyOf(figure), BackAwayTurnRate);
            Transform.Position = start + curve(progress) * way;
        }
    }

    void Focus(GazeConfig config, Vector3 body, Transform killer, Vector3 firstPlace)
    {
        gazeFigure = killer;
        var head = HeadOf(killer);
        var stop = head - Maths.Normalize(head - body) * config.minDis;
        if (Vector3.Distance(stop, firstPlace) <= config.minDis || Vector3.Distance(stop, body) <= config.minDis)
        {
            GazeFor(config.waitTime + config.focusTime + GazeConfig.offsetTime, _ => LerpLookAt(HeadOf(killer), NearKillerTurnRate), then: EndGaze);
            return;
        }
        var start = Transform.Position;
        GazeFor(config.focusTime, Fly, then: () => GazeFor(config.waitTime + GazeConfig.offsetTime, Hold, then: EndGaze));

        // The way is fixed, but the view follows him: most killers run on.
        void Fly(float progress)
        {
            LerpLookAt(Maths.Lerp(body, HeadOf(killer), MathF.Min(1, 2 * progress)), FlightTurnRate);
            Transform.Position = Maths.Lerp(start, stop, curve(progress));
        }

        void Hold(float progress) => LerpLookAt(HeadOf(killer), FlightTurnRate);
    }

    /// <summary>Turns to the body, then goes round it, and falls with whoever has died in the air.</summary>
    void Orbit(GazeConfig config, Transform figure)
    {
        var place = Transform.LocalPosition;
        var death = figure.Position;
        GazeFor(config.ApproachMilliseconds, Approach, then: () => GazeFor(config.waitTime + config.focusTime + GazeConfig.offsetTime, Turn, then: EndGaze));

        void Approach(float progress)
        {
            Fall();
            LerpLookAt(BodyOf(figure), TurnToBodyRate);
        }

        void Turn(float progress)
        {
            FreeViewNode?.Rotate(Vector3.UnitY, config.wSpeed * Time.Delta);
            Fall();
            Transform.Position = BeforeWall(BodyOf(figure) + Vector3.UnitY * ChestMetres, Transform.Position);
        }

        void Fall()
        {
            Transform.LocalPosition = place;
            Transform.Position += figure.Position - death;
        }
    }

    /// <summary>One phase, on real time. Once the killer has left this client the camera rests, and the next phase ends it.</summary>
    void GazeFor(int milliseconds, Action<float> step, Action then)
    {
        var timer = STimer.AddTimer(milliseconds);
        gazeTimer.Add(timer);
        timer.OnUpdate(progress =>
        {
            if (gazeTarget.IsAlive()) step(progress);
        });
        timer.OnComplete(() => (gazeTarget.IsAlive() ? then : EndGaze)());
    }

    void EndGaze()
    {
        StopAllGazeTimer();
        BattleHelper.GetNetManager<PlayerGazeManager>()?.StopGaze();
    }
}
