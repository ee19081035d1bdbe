/*
 * Joining starts only from Left, and leaving one room only from Joined.
 */
namespace Tavrin.Social;

public enum VoiceRoomState
{
    Joining,
    Joined,
    LeavingOne,
    LeavingAll,
    Left,
}
