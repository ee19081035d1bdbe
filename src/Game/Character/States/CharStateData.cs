/*
 * Chooses the server-side class for a state value and makes a new object at each call, keeping
 * none. Owner and type are not filled in here; that takes a call of SetData before the object can
 * use charCore.
 */
namespace Tavrin.Character;

/// <summary>Makes the object of a state; null for a value that is none.</summary>
public static partial class CharStateData
{
    /// <summary>
    /// Lists its values one by one, so a main state added to the enum gives null until it has an
    /// arm.
    /// </summary>
    public static ServerStateBase? GetNewServerStateByType(EStateType type) => type switch
    {
        EStateType.None => new ServerStateBase(),
        EStateType.Ready => new ServerStateReady(),
        EStateType.ParachutingState => new ServerStateParachuting(),
        EStateType.Alive => new ServerStateAlive(),
        EStateType.FallDown => new ServerStateFallDown(),
        EStateType.Died => new ServerStateDied(),
        EStateType.Over => new ServerStateOver(),
        _ => null,
    };

    /// <summary>
    /// Normal, for example, has no arm but is defined, so it gets the plain base; a number cast to
    /// the enum that has no name gets null. A new sub-state with server work needs an arm, or it
    /// quietly runs as the base.
    /// </summary>
    public static ServerSubStateBase? GetServerSubStateIns(ESubStateType type) => type switch
    {
        ESubStateType.Airplane => new ServerSubStateAirplane(),
        ESubStateType.AirshipJump => new ServerSubStateAirshipJump(),
        ESubStateType.AirshipOpen => new ServerSubStateAirshipOpen(),
        ESubStateType.ToGround => new ServerSubStateToGround(),
        ESubStateType.Rescue => new ServerSubStateRescue(),
        ESubStateType.Reload => new ServerSubStateReload(),
        ESubStateType.ManualReload => new ServerSubStateManualReload(),
        ESubStateType.UseItem => new ServerSubStateUseItem(),
        ESubStateType.Draw => new ServerSubStateDraw(),
        ESubStateType.Display => new ServerSubStateDisplay(),
        ESubStateType.Charge => new ServerSubStateCharge(),
        ESubStateType.Invincible => new ServerSubStateInvincible(),
        ESubStateType.Weak => new ServerSubStateWeak(),
        ESubStateType.SurvivalDead => new ServerSubStateSurvivalDead(),
        ESubStateType.AgainstDead => new ServerSubStateAgainstDead(),

        // The others have no work on the server.
        _ => Enum.IsDefined(type) ? new ServerSubStateBase() : null,
    };
}
