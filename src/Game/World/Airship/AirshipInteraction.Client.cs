using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.Social;

namespace Tavrin.World;

public sealed partial class AirshipInteraction
{
    const float DissolveSeconds = 1;

    readonly Subscriptions localListeners = new();
    readonly Subscriptions formation = new();
    /// <summary>The glider, from the jump to the landing.</summary>
    ParachutingAerocraft? aerocraftEffect;
    ClientAirshipManager? clientAirshipManager;
    ClientAirshipCameraController? airshipCameraController;
    ClientAirshipFollowSimulator? airshipFollowSimulator;

    bool HasOpenWings => Core.StateComp.CheckCurSubState(ESubStateType.AirshipOpen);

    /// <summary>Client: gives him his glider, and the local player its controls.</summary>
    public void ClientFly()
    {
        if (aerocraftEffect != null || IsToGround) return;
        aerocraftEffect = ResHelper.LoadGameObject(BATTLE_RES_NAME.RES_AEROCRAFTBASE_1, Transform)?.Get<ParachutingAerocraft>();
        if (aerocraftEffect is not { SceneObject: var glider }) return;
        glider.Name = "Aerocraft";
        aerocraftEffect.SeatPilot(Core.Actor);

        var team = NetworkClient.LocalPlayer?.Get<ParachutingTeamInteraction>();
        var data = team?.GetMemberData(NetId);
        var isFollower = data != null && team!.GetTeamRelationShip(NetId) == TeamRelationship.Follower;
        if (IsLocalPlayer) TakeControls(glider, data, isFollower);
        if (isFollower) formation.Add(Events.UPDATE_TEAM_PARACHUTING_INFO, OnFormationChanged);
        // On a host the server has put him in his place already.
        if (!isFollower || IsServer) return;
        airshipFollowSimulator = glider.Add<ClientAirshipFollowSimulator>();
        airshipFollowSimulator.StartSimulation(team!.GetMemberData((uint)data!.Target), Identity);
    }

    public void OpenWing()
    {
        aerocraftEffect?.OpenWing();
        airshipCameraController?.LiftView();
    }

    /// <summary>Tells the server where the local player heads.</summary>
    public void UpdateAirshipRotation()
    {
        if (!IsServer) CmdUpdateAirshipRotation(Transform.Rotation);
    }

    public void SwitchPlayerController(bool playerCtrl) => Core.GetNetComponent<ParachutingPlayerInteraction>()?.SwitchPlayerController(playerCtrl);

    void StopClientControl()
    {
        if (IsLocalPlayer)
        {
            clientAirshipManager?.OnAirshipStopControl();
            Get<NetworkTransform>()?.ClientAuthority = true;
            localListeners.Clear();
            airshipCameraController?.ResetCamera();
            EventCenter.fire(Events.CLIENT_AIRSHIP_FIRE_STATE_CHANGE, ParachutingAerocraft.FireState.Over);
        }
        if (aerocraftEffect is { } glider) glider.Disappear(DissolveSeconds, () => glider.SceneObject.Destroy());
        aerocraftEffect = null;
        clientAirshipManager = null;
        airshipCameraController = null;
    }

    public override void onClientAddListenerLocal()
    {
        localListeners.Add(Events.OPEN_PARADROP, CmdOpenParachute);
        localListeners.Add(Events.UPDATE_CHARA_ROTATE, _ => CmdRequestUpdateRotate(Transform.Euler.Y));
        localListeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_DIED, OnLocalPlayerDied);
        // The server's echo of his heading comes late, and would drag the view back.
        Get<NetworkTransform>()?.KeepsOwnRotation = true;
    }

    public override void onClientRemoveListenerLocal() => localListeners.Clear();

    public override void onClientCreateOver()
    {
        OnStageChanged(EFlightStage.BeforeJump, Stage);
    }

    public override void onClientClear()
    {
        formation.Clear();
        aerocraftEffect?.ReturnEffects();
    }

    void TakeControls(SceneObject glider, TeamParachutingData? data, bool isFollower)
    {
        clientAirshipManager = glider.Add<ClientAirshipManager>();
        clientAirshipManager.StartFly(Identity, data, new FlightInput(OnJoystickMove, CmdRequestUpdateCameraEulerAngle, OnFireStateChanged, OnArishipDoKill, OnDoLocalRotate));
        airshipCameraController = SceneObject.GetOrAdd<ClientAirshipCameraController>();
        // His leader turns him, so looking turns only the view.
        if (isFollower) EventCenter.fire(Events.SWITCH_CTRL_VIEW, true);
    }

    /// <summary>He may be watching somebody else by the time that his body is down, and then hears of no landing.</summary>
    void OnLocalPlayerDied()
    {
        TerrainManager.ChangeState(isHigh: true);
        if (clientAirshipManager != null) StopClientControl();
    }

    /// <summary>Under open wings a stick that points straight ahead steers to where he looks.</summary>
    float OnJoystickMove(float h, float v)
    {
        var rig = h == 0 && v > 0 && HasOpenWings ? Core.Actor.playerController : null;
        var view = rig is { LooksAside: false } ? rig.m_CamControl : null;
        if (view != null) h = GliderRules.StickToward(Maths.DeltaAngle(0, view.freeViewYaw));
        CmdRequestUpdateJoystick(h, v);
        // The view stays on its goal while the glider turns below it.
        var turned = UpdateAngularRotate(h);
        view?.FreeView(0, -turned);
        return h;
    }

    /// <summary>Gives the degrees by which it has turned him to the right.</summary>
    float UpdateAngularRotate(float h)
    {
        if (h == 0 || !HasOpenWings) return 0;
        var degrees = AirshipConfigCache.Instace.decelerationAngularVelocity * h * Time.FixedDelta;
        Transform.Rotate(Vector3.UnitY, degrees);
        UpdateAirshipRotation();
        return degrees;
    }

    void OnArishipDoKill(bool complete)
    {
        if (IsServer) DoKill(complete);
        else CmdOnArishipDoKill(complete);
    }

    void DoKill(bool complete) => aerocraftEffect?.OnDoKill(complete);

    void OnDoLocalRotate(Vector3 euler, Vector3 add)
    {
        if (IsServer) aerocraftEffect?.OnDoLocalRotate(euler, add);
        else CmdOnDoLocalRotate(euler, add);
    }

    void OnFireStateChanged(ParachutingAerocraft.FireState state)
    {
        CmdFireStateChanged(state);
        EventCenter.fire(Events.CLIENT_AIRSHIP_FIRE_STATE_CHANGE, state);
    }

    void OnStageChanged(EFlightStage old, EFlightStage now)
    {
        if (IsLocalPlayer)
        {
            EventCenter.fire(Events.SWITCH_OPEN_PARACHUTING_CTRL, now == EFlightStage.MayOpenWings);
            if (now >= EFlightStage.NearGround) TerrainManager.ChangeState(isHigh: true);
        }
        if (now == EFlightStage.Landed) OnClientToGround();
    }

    /// <summary>Whoever leaves his leader in the air steers himself from then on.</summary>
    void OnFormationChanged(TeamParachutingData[] members)
    {
        if (Array.Find(members, member => member.NetId == NetId) is { Target: >= 0 }) return;
        formation.Clear();
        StopSimulation();
        if (clientAirshipManager == null) return;
        clientAirshipManager.OnAirshipCancelFollow();
        EventCenter.fire(Events.SWITCH_CTRL_VIEW, HasOpenWings);
    }

    void OnClientToGround()
    {
        // For one who has landed before this client saw him, this runs when his figure is there.
        if (!Core.Actor.clientHasLoaderOver) return;
        formation.Clear();
        if (IsLocalPlayer)
        {
            EventCenter.fire(Events.SYNC_LOCAL_PARADROP_TO_GROUND);
            EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, true);
            EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, true);
            EventCenter.fire(Events.SWITCH_CTRL_VIEW, false);
            BattleHelper.CreatePlayerVisbleController();
            // Only after a flight: one who reconnects on the ground comes here too.
            if (clientAirshipManager != null) MatchReport.SendOnMap(eDotEvent.OnGround, ("position", Transform.Position));
        }
        SwitchPlayerController(true);
        StopClientControl();
        Core.SetVisible(true);
        StopSimulation();
    }

    void StopSimulation()
    {
        if (airshipFollowSimulator.IsAlive()) airshipFollowSimulator.StopFollow();
        airshipFollowSimulator = null;
    }
}
