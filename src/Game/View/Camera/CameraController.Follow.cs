using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.View;

public sealed partial class CameraController
{
    /// <summary>How fast what hides the player vanishes and comes back, as shares a second.</summary>
    const float CutSpeed = 20, HealSpeed = 6;
    /// <summary>What starts this near before the player is shown.</summary>
    const float ShownMetres = 0.1f;
    /// <summary>The ground and its steps are never left out: what is lower than this, above his feet.</summary>
    const float FloorMetres = 0.25f;
    /// <summary>Who is this near to the camera may stand between it and the player.</summary>
    const float ThreatMetres = 8;

    /// <summary>A change of the view turns it by what is nearer or farther as if it were here: little, and not at all.</summary>
    const float NearSpotMetres = 3, FarSpotMetres = 200;

    /// <summary>How thin the avatar gets, and over how many metres.</summary>
    const float ThinAlpha = 0.5f, ThinningMetres = 0.3f;

    /// <summary>Where the camera hangs in the view from behind: so far behind the head, to its right and above it. <c>Sides</c> and <c>Heights</c> of <c>UnseenPlaces</c> reach as far, so that no bot appears in its sight.</summary>
    public static readonly (float Behind, float Right, float Up) ThirdPerson = (4.2f, 0.6f, 0.6f);
    static readonly (float Behind, float Right, float Up) firstPerson = (0, 0.18f, 0.12f);

    /// <summary>So near, a wall that is lower than the view from behind is his own cover: the sights look over it.</summary>
    const float CoverMetres = 2.5f;
    const float CoverRiseSpeed = 3;

    /// <summary>Where it wants to be now, in the view from behind: in the air and at a victory elsewhere than <see cref="ThirdPerson"/>.</summary>
    public float distFromOrigin = ThirdPerson.Behind, rightOffsetAmmount = ThirdPerson.Right, upOffsetAmmount = ThirdPerson.Up;
    /// <summary>How fast the camera follows another wish, in metres a second. Walls have paces of their own.</summary>
    public float camPosLerp2 = 16;
    /// <summary>The camera lags behind the head's ups and downs. Rides switch that off.</summary>
    public bool cameraSmoothSwitch = true;
    /// <summary>The largest such lag, in metres, and the rate a second at which it shrinks.</summary>
    public float maxDeltaY = 1;
    public float smoothYfactor = 8;
    /// <summary>
    /// Nearer to the head than the first, the avatar is hidden; from the second on it is opaque. Between them it is thin
    /// with its guns, since with a wall at his back his head would cover much of the picture.
    /// </summary>
    public float disFadeout = 0.5f;
    public float alphaDisMax = 2.25f;

    readonly CameraBoom boom = new();
    readonly BattleCamera sight = new();
    readonly List<Transform> threats = [];
    /// <summary>How far above the head the sights are.</summary>
    float sightsUp = firstPerson.Up;
    float lastPosY;
    float cut, porthole = 1;
    HidingWalls walls;
    bool renderIsEnabled = true;

    ViewType m_CurViewType { get; set; } = ViewType.Tpp;

    (float Behind, float Right, float Up) Wish => m_CurViewType == ViewType.Fpp ? firstPerson with { Up = sightsUp } : (distFromOrigin, rightOffsetAmmount, upOffsetAmmount);

    void SwitchCameraSmooth(bool isOn) => cameraSmoothSwitch = isOn;

    /// <summary>Changes between the view from behind and that from the eyes, and looks at the same spot as before.</summary>
    public void SwitchAim(bool isFromEyes)
    {
        var spot = SeenSpot();
        if (isFromEyes) changeToFpp();
        else changeToTpp();
        sightsUp = firstPerson.Up;
        if (!m_Actor.IsAlive()) return;
        sightsUp = SightsHeight(m_Actor, spot);
        LookAt(m_Actor, spot);
    }

    public void changeToTpp() => m_CurViewType = ViewType.Tpp;

    public void changeToFpp()
    {
        m_VibrateZ = 0;
        m_CurViewType = ViewType.Fpp;
    }

    /// <summary>Puts the camera in its place at once.</summary>
    public void ResetPos()
    {
        if (!m_Actor.IsAlive()) return;
        var head = HeadPoint(m_Actor);
        lastPosY = head.Y;
        Transform.Position = boom.Reset(head, Transform, Wish);
        cut = 0;
    }

    /// <summary>Somebody else has shown or hidden the avatar.</summary>
    public void ResetRenderState(bool isShown) => renderIsEnabled = isShown;

    /// <summary>
    /// What the crosshair is on, as far as a change of the view goes by it. The metres count over the ground: no turn brings
    /// the view from behind, which passes beside his head, to his own feet.
    /// </summary>
    Vector3 SeenSpot()
    {
        const float SteepestRun = 0.01f;
        var way = Transform.Forward;
        var run = MathF.Max(new Vector2(way.X, way.Z).Length(), SteepestRun);
        var metres = sight.LooksAt(out var seen) ? seen.Distance * run : FarSpotMetres;
        return (FPCamera?.SightStart ?? Transform.Position) + way * (Math.Clamp(metres, NearSpotMetres, FarSpotMetres) / run);
    }

    /// <summary>Turns so that the crosshair is on a spot once the camera has come to where it wants to be.</summary>
    void LookAt(CharacterActor actor, Vector3 spot)
    {
        var wish = Wish;
        var way = spot - HeadPoint(actor) - Vector3.UnitY * wish.Up;
        var metres = new Vector2(way.X, way.Z).Length();
        // The camera stands beside the head, so its line passes the head on that side.
        var yaw = Yaw(way) - MathF.Asin(wish.Right / metres) * Maths.ToDegrees;
        var pitch = -MathF.Atan2(way.Y, MathF.Sqrt(metres * metres - wish.Right * wish.Right)) * Maths.ToDegrees;
        actor.Turnaround(Maths.DeltaAngle(Yaw(Transform.Forward), yaw));
        PitchArround(actor.GetCameraFolloPoint(), pitch + MathF.Asin(Transform.Forward.Y) * Maths.ToDegrees);

        static float Yaw(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;
    }

    static Vector3 HeadPoint(CharacterActor actor) => actor.Transform.Position + Vector3.UnitY * actor.CurrentHeight;

    /// <summary>How far above the head the sights are to be: if his own cover hides a spot, as far as the view from behind, which sees it.</summary>
    float SightsHeight(CharacterActor actor, Vector3 spot)
    {
        if (!IsCovered(firstPerson.Up)) return firstPerson.Up;
        return IsCovered(upOffsetAmmount) ? sightsUp : upOffsetAmmount;

        bool IsCovered(float up)
        {
            var eye = HeadPoint(actor) + Vector3.UnitY * up + Transform.Right * firstPerson.Right;
            return CameraBoom.IsCovered(eye, spot, CoverMetres, floor: actor.Transform.Position.Y + FloorMetres);
        }
    }

    void Follow(CharacterActor actor)
    {
        var head = HeadPoint(actor);
        if (m_CurViewType == ViewType.Fpp)
        {
            var height = SightsHeight(actor, Transform.Position + Transform.Forward * FarSpotMetres);
            sightsUp = Maths.MoveTowards(sightsUp, height, CoverRiseSpeed * Time.Delta);
        }
        var place = boom.Step(head - Vector3.UnitY * Lag(head.Y), Transform, Wish, camPosLerp2, Time.Delta);
        if (float.IsNaN(place.LengthSquared())) return;
        Transform.Position = place;
        ClearView(actor, head, boom.Metres);
        FadeAvatar(actor, head);
    }

    /// <summary>Leaves out of the picture what still stands between the camera and the player.</summary>
    void ClearView(CharacterActor actor, Vector3 head, float metres)
    {
        if (FPCamera is not { IsRunning: true } camera) return;
        LeaveOut(camera, actor.Transform, head, metres, isSeenFromBehind: m_CurViewType == ViewType.Tpp);
        if (!MatchRules.IsFight || CharacterManager.GetVisibleCharactersClient() is not { } characters) return;
        foreach (var other in characters.Values)
            if (IsEnemy(actor, other) && !other.Actor.Died && Vector3.Distance(Transform.Position, other.Transform.Position) < ThreatMetres) threats.Add(other.Transform);
    }

    /// <summary>Leaves out what stands before a figure, up to so many metres from the camera.</summary>
    void LeaveOut(Camera camera, Transform figure, Vector3 head, float metres, bool isSeenFromBehind = true)
    {
        var eye = Transform.Position;
        var shoulder = eye + Transform.Forward * metres;
        var floor = figure.Position.Y + FloorMetres;
        var isBlocked = isSeenFromBehind && CameraBoom.IsBlocked(eye, shoulder, head, Transform.Right);
        if (isSeenFromBehind && !isBlocked && walls.IsOutdated(figure, eye))
        {
            var isWalledUp = CameraBoom.IsWalledUp(Transform, shoulder, floor, isLeftOut: cut > 0);
            walls = new(figure, eye, Time.Now, isWalledUp, AreBeside: !isWalledUp && CameraBoom.IsAlongWall(Transform, shoulder, floor));
        }
        isBlocked |= isSeenFromBehind && walls.HideMuch;
        cut = Eased(cut, isBlocked);
        porthole = Eased(porthole, isBlocked || !isSeenFromBehind || !walls.AreBeside);
        threats.Clear();
        camera.Cutaway = new Cutaway(figure, metres - ShownMetres, floor, cut, threats, porthole);

        static float Eased(float share, bool isGone) => Maths.Clamp01(share + (isGone ? CutSpeed : -HealSpeed) * Time.Delta);
    }

    /// <summary>How far the camera is still below the head's new height.</summary>
    float Lag(float headY)
    {
        if (float.IsNaN(headY)) return 0;
        var lag = cameraSmoothSwitch ? (headY - lastPosY) * (1 - FrameBlend.AtRate(smoothYfactor, Time.Delta)) : 0;
        lag = Math.Clamp(lag, -maxDeltaY, maxDeltaY);
        lastPosY = headY - lag;
        return lag;
    }

    void FadeAvatar(CharacterActor actor, Vector3 head)
    {
        if (actor.IsAim || !actor.IsLocalPlayer || actor.Controller is not { Enabled: true }) return;
        var metres = Vector3.Distance(Transform.Position, head);
        actor.NearWall = metres < disFadeout;
        // A winner hides nothing that matters any more.
        var alpha = actor.playerController is { HasWon: true } ? 1 : Maths.Lerp(ThinAlpha, 1, Maths.InverseLerp(alphaDisMax - ThinningMetres, alphaDisMax, metres));
        actor.m_WeaponsManger?.SetAlpha(alpha);
        if (!actor.NearWall) actor.SetRenderAlpha(alpha);
        if (renderIsEnabled != actor.NearWall) return;
        renderIsEnabled = !actor.NearWall;
        actor.SetRenderable(renderIsEnabled);
        if (renderIsEnabled) actor.m_WeaponsManger?.ShowHolsters();
    }
}
