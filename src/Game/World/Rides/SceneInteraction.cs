/*
 * Turns the local player's boarding and leaving into rides on vehicles that the server keeps. On
 * his own client, events set flags on the actor, switch his controls and send a command. The
 * server then spawns the vehicle if none is alive, and tells it whether he boards or leaves. The
 * flags must be set before the command is sent, because the vehicle's Prepare refuses a rider
 * without them. Death, a reconnect and a clearing of the server destroy both vehicles.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Ui;

namespace Tavrin.World;

/// <summary>Boards a player on the coaster and the cableways. His own client rides; the server keeps his two vehicles.</summary>
public sealed partial class SceneInteraction : CharacterNetCompoentBase
{
    const int JumpOffText = 7200;

    readonly Subscriptions localListeners = new();
    /// <summary>
    /// Set by the commands, so only on the server. It outlives a ride: who boards again gets the
    /// same one, until DestroyVehicles.
    /// </summary>
    Skateboard? skateboard;
    Track? track;
    /// <summary>He has jumped from the coaster's track, and is still in the air: if he comes down on it, he only stands there.</summary>
    bool hasJumpedOff;

    /// <summary>The cable that was last found overhead. It names its path too.</summary>
    public string CablewayName { get; private set; } = "";

    /// <summary>
    /// Track hangs the loaded path under this one, so it has to belong to the same cable as
    /// CablewayName.
    /// </summary>
    public Transform? CablewayTransform { get; private set; }

    bool MayBoard => !Core.StateComp.CheckCurSubState(ESubStateType.Weak) && !Core.StateComp.CheckCurState(EStateType.Died);

    /// <summary>
    /// Only notes the cable. The ride begins with GO_UP_CABLEWAY, and Track then reads both values.
    /// </summary>
    public void CheckCableway(Transform cablewayTransform, string name)
    {
        CablewayTransform = cablewayTransform;
        CablewayName = name;
    }

    public override void onClientAddListenerLocal()
    {
        localListeners.Add(Events.GO_UP_CABLEWAY, GoUpOnCableway);
        localListeners.Add(Events.GO_DOWN_CABLEWAY, GoDownOnCableway);
        localListeners.Add(Events.GO_UP_ROLLER, BoardingRollerCoaster);
        localListeners.Add(Events.GO_DOWN_ROLLER, GetoffRollerCoaster);
        localListeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, OnLocalStateChanged);
    }

    public override void onClientRemoveListenerLocal() => localListeners.Clear();

    public override void onServerAddListener() => EventCenter.register(Events.ON_PLAYER_DIE, OnPlayerDied);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.ON_PLAYER_DIE, OnPlayerDied);

    /// <summary>His new client knows of no ride, and does not own the old vehicles.</summary>
    public override void onServerPlayerReconnect() => DestroyVehicles();

    public override void onServerClear() => DestroyVehicles();

    void GoUpOnCableway()
    {
        // An egg or a glider may pass below a cable.
        if (!MayBoard || Core.Actor.Controller is not { Enabled: true }) return;
        SwitchCablewayControls(isOn: false);
        HoldStill();
        Core.Actor.IsOnCableway = true;
        PlayerJump();
        CmdBoardingTrack(true, CablewayName);
    }

    /// <summary>
    /// Runs also at the end of the cable, where Track fires the same event. Once the flag is
    /// cleared, Track's Carry stops the ride without waiting for the server.
    /// </summary>
    void GoDownOnCableway()
    {
        SwitchCablewayControls(isOn: true);
        Core.Actor.IsOnCableway = false;
        CmdBoardingTrack(false, CablewayName);
    }

    void BoardingRollerCoaster()
    {
        // Without the last check, one who jumps off where the track rises would be put back on it
        // at the next touch.
        if (!MayBoard || Core.Actor.IsOnMount || hasJumpedOff) return;
        SwitchRollerControls(isOn: false);
        HoldStill();
        Core.Actor.IsOnRoller = true;
        TellHowToJumpOff();
        CmdBoardingRoller(true);
    }

    static void TellHowToJumpOff()
    {
        var key = KeyHint.NameOf(BindingTable.Of(EBinding.Jump).Keys[0]);
        LuaHelper.CallShowFlowMsg(LanguageUtil.GetDescTextByKey(JumpOffText).Replace("{0}", key, StringComparison.Ordinal));
    }

    void GetoffRollerCoaster()
    {
        SwitchRollerControls(isOn: true);
        // Where the track rises it touches him again on his way up.
        hasJumpedOff |= Core.Actor.IsJumping;
        Core.Actor.IsOnRoller = false;
        // Ends the ride on this client at once; the command below only lets the server know. The
        // core goes along so that a skateboard with another rider ignores it.
        EventCenter.fire(Events.CLIENT_STOP_LOCAL_ROLLER, Core);
        CmdBoardingRoller(false);
    }

    /// <summary>The coaster has no end, and the downed cannot jump off.</summary>
    void OnLocalStateChanged(EStateType state, ESubStateType subState)
    {
        if (state == EStateType.FallDown && Core.Actor.IsOnRoller) GetoffRollerCoaster();
    }

    /// <summary>A small lift off the platform.</summary>
    void PlayerJump() => Core.Actor.Controller?.Move(Transform.Up * Time.Delta);

    /// <summary>
    /// A jump that is still going on must end here: Skateboard's Carry stands still for as long as
    /// IsJumping is set.
    /// </summary>
    void HoldStill()
    {
        Core.Actor.IsJumping = false;
        Core.Actor.IsGrounded = true;
    }

    /// <summary>
    /// False on boarding, true on leaving. All the events carry that value but one, which is chosen
    /// by it: CANCEL on boarding, EXIT on leaving.
    /// </summary>
    static void SwitchCablewayControls(bool isOn)
    {
        EventCenter.fire(Events.SWITCH_JOYSTICK_CTRL, isOn);
        EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, isOn);
        EventCenter.fire(isOn ? Events.TRIGER_EXIT_CABLEWAY : Events.TRIGER_CANCEL_CABLEWAY);
        EventCenter.fire(Events.HUD_SWITCH_JUMP_CONTROL, isOn);
        EventCenter.fire(Events.HUD_SWITCH_SQUAT_CONTROL, isOn);
        EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, isOn);
        EventCenter.fire(Events.SWITCH_CONSUME_USE, isOn);
    }

    static void SwitchRollerControls(bool isOn)
    {
        EventCenter.fire(Events.SWITCH_JOYSTICK_CTRL, isOn);
        EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, isOn);
        EventCenter.fire(Events.SWITCH_CHECK_CAMERA_FOLLOW, isOn);
        EventCenter.fire(Events.SWITCH_CONSUME_USE, isOn);
    }

    [Command]
    void OnCmdBoardingRoller(bool isBoarding)
    {
        // To leave never spawns anything. SpawnVehicle may give null, so the vehicle is checked
        // again before it is used.
        if (isBoarding && !skateboard.IsAlive()) skateboard = SpawnVehicle<Skateboard>(RESOURCES_RES_NAME.COMMON_SKATEBOARD);
        if (skateboard.IsAlive()) skateboard.ServerBoardingRoller(Core.SimulatedBy, isBoarding);
    }

    [Command]
    void OnCmdBoardingTrack(bool isBoarding, string? trackName)
    {
        if (isBoarding && !track.IsAlive()) track = SpawnVehicle<Track>(RESOURCES_RES_NAME.COMMON_TRACK);
        if (track.IsAlive()) track.ServerBoarding(Core.SimulatedBy, isBoarding);
    }

    /// <summary>
    /// Null for the dead, and when the prefab cannot be made. The rider's connection becomes the
    /// owner, and the vehicle is put where he stands before it is spawned.
    /// </summary>
    T? SpawnVehicle<T>(string template) where T : RideVehicle
    {
        if (Core.StateComp.CheckCurState(EStateType.Died) || BattleHelper.CreateResourcePrefab(template) is not { } vehicle) return null;
        vehicle.Transform.Position = Transform.Position;
        NetworkServer.Spawn(vehicle, Core.SimulatedBy);
        return vehicle.Get<T>();
    }

    void OnPlayerDied(uint dead)
    {
        // The event tells of whoever died, so the id is compared before this player's vehicles go.
        if (dead == NetId) DestroyVehicles();
    }

    void DestroyVehicles()
    {
        if (skateboard.IsAlive()) NetworkServer.Destroy(skateboard.SceneObject);
        if (track.IsAlive()) NetworkServer.Destroy(track.SceneObject);
        // With the fields empty, the next boarding spawns new vehicles.
        skateboard = null;
        track = null;
    }
}
