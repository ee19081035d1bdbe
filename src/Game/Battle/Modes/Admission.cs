using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>How a battle stands when a client asks to come in, and what each mode answers then.</summary>
/// <param name="IsKnown">The server holds a player of his id.</param>
/// <param name="MayReturn">Against: his place has not been given away, or a bot has it, which makes way for him.</param>
public readonly record struct Admission(bool HasBegun, bool HasEnded, bool IsServerReady, bool IsKnown, bool MayReturn = false)
{
    public ServerErrorCode SurvivalConnect() => this switch
    {
        { HasEnded: true } => ServerErrorCode.BattleHasEnd,
        { IsServerReady: false } => ServerErrorCode.ServerNotReady,
        { IsKnown: true } => ServerErrorCode.ReConnect,
        _ => ServerErrorCode.OK,
    };

    public ServerErrorCode SurvivalCreate() => HasEnded ? ServerErrorCode.BattleHasEnd : ServerErrorCode.OK;

    public ServerErrorCode SurvivalBind() => this switch
    {
        { HasEnded: true } => ServerErrorCode.BattleHasEnd,
        { HasBegun: true, IsKnown: false } => ServerErrorCode.NotConnectBeforeBattleStart,
        _ => ServerErrorCode.OK,
    };

    /// <summary>For connecting and for creating the player alike.</summary>
    public ServerErrorCode AgainstConnect() => this switch
    {
        { HasEnded: true } => ServerErrorCode.BattleHasEnd,
        { HasBegun: false } => ServerErrorCode.OK,
        { IsServerReady: false } => ServerErrorCode.ServerNotReady,
        { MayReturn: true } => ServerErrorCode.OK,
        { IsKnown: false } => ServerErrorCode.BattleHasBegin,
        _ => ServerErrorCode.BattleHasEnd,
    };

    public ServerErrorCode AgainstBind() => this switch
    {
        { HasEnded: true } => ServerErrorCode.BattleHasEnd,
        { HasBegun: false } => ServerErrorCode.OK,
        { IsKnown: false } => ServerErrorCode.NotConnectBeforeBattleStart,
        { MayReturn: true } => ServerErrorCode.OK,
        _ => ServerErrorCode.ServerDisableConnect,
    };
}
