/*
 * Pairs the server's codes with rows of localized text, so that BattleClient can say why it
 * leaves; rows that belong to no code are used there directly.
 */
namespace Tavrin.Net;

/// <summary>The rows of DescTxt that tell a player why he is not in the battle.</summary>
public static class AdmissionTexts
{
    public const int NoNetwork = 236;
    public const int ReconnectQuestion = 283;
    public const int NeverConnected = 513;
    public const int BattleHasBegun = 779;
    public const int Refused = 780;
    public const int Reconnecting = 781;
    public const int HasDied = 782;
    public const int BattleHasEnded = 785;
    public const int ServerNotReady = 786;
    public const int CannotConnect = 1289;
    public const int PlayedElsewhere = 6040;
    public const int OtherBuild = 6044;
    public const int ServerCloses = 6060;

    /// <summary>
    /// Two codes share row 779, for a battle that has begun. A code without a case of its own gets
    /// the general row 780 rather than an exception. That holds for OK too, so callers sort out
    /// success first.
    /// </summary>
    public static int Of(ServerErrorCode code) => code switch
    {
        ServerErrorCode.BattleHasBegin or ServerErrorCode.NotConnectBeforeBattleStart => BattleHasBegun,
        ServerErrorCode.BattleHasEnd => BattleHasEnded,
        ServerErrorCode.HasDied => HasDied,
        ServerErrorCode.ServerNotReady => ServerNotReady,
        ServerErrorCode.ServerDisableConnect => CannotConnect,
        ServerErrorCode.PlayedElsewhere => PlayedElsewhere,
        ServerErrorCode.ServerCloses => ServerCloses,
        _ => Refused,
    };
}
