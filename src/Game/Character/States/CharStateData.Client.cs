/*
 * Picks the client-side class for a main state or a sub-state and makes a new object at each call.
 * CharStateSyncComp passes the first method to its StateCache as the maker of main states. The
 * objects come without an owner, because SetData is not called here.
 */
namespace Tavrin.Character;

public static partial class CharStateData
{
    /// <summary>
    /// None has a real object too, since a fresh CharStateModel starts with it and the client must
    /// have something to enter.
    /// </summary>
    public static ClientStateBase? GetNewClientStateByType(EStateType type) => type switch
    {
        EStateType.None => new ClientStateBase(),
        EStateType.Ready => new ClientStateReady(),
        EStateType.ParachutingState => new ClientStateParachuting(),
        EStateType.Alive => new ClientStateAlive(),
        EStateType.FallDown => new ClientStateFallDown(),
        EStateType.Died => new ClientStateDied(),
        EStateType.Over => new ClientStateOver(),
        _ => null,
    };

    /// <summary>
    /// Unlike the server's switch, this has no fallback for defined values: a sub-state added to
    /// the enum gives null here until it gets its own arm.
    /// </summary>
    public static ClientSubStateBase? GetClientSubStateIns(ESubStateType type) => type switch
    {
        ESubStateType.None => new ClientSubStateBase(),
        ESubStateType.Airplane => new ClientSubStateAirplane(),
        ESubStateType.AirshipJump => new ClientSubStateAirshipJump(),
        ESubStateType.AirshipOpen => new ClientSubStateAirshipOpen(),
        ESubStateType.ToGround => new ClientSubStateToGround(),
        ESubStateType.Normal => new ClientSubStateNormal(),
        ESubStateType.Rescue => new ClientSubStateRescue(),
        ESubStateType.Reload => new ClientSubStateReload(),
        ESubStateType.ManualReload => new ClientSubStateManualReload(),
        ESubStateType.UseItem => new ClientSubStateUseItem(),
        ESubStateType.Draw => new ClientSubStateDraw(),
        ESubStateType.Display => new ClientSubStateDisplay(),
        ESubStateType.Charge => new ClientSubStateCharge(),
        ESubStateType.Skill => new ClientSubStateSkill(),
        ESubStateType.Invincible => new ClientSubStateInvincible(),
        ESubStateType.Weak => new ClientSubStateWeak(),
        ESubStateType.Rescued => new ClientSubStateRescued(),
        ESubStateType.SurvivalDead => new ClientSubStateSurvivalDead(),
        ESubStateType.AgainstDead => new ClientSubStateAgainstDead(),
        _ => null,
    };
}
