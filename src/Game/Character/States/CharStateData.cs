namespace Tavrin.Character;

/// <summary>Makes the object of a state; null for a value that is none.</summary>
public static partial class CharStateData
{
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

    // Shell: the sub-states' own work.
    public static ServerSubStateBase? GetServerSubStateIns(ESubStateType type) => Enum.IsDefined(type) ? new ServerSubStateBase() : null;
}
