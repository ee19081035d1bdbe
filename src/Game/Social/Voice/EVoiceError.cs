namespace Tavrin.Social;

/// <summary>Why an <see cref="IVoice"/> refuses a call, or why one has failed.</summary>
public enum EVoiceError
{
    None = 0,
    InvalidArgument = -2,
    AlreadyInRoom = -3,
    /// <summary>This client has not joined that room.</summary>
    NoSuchRoom = -6,
    Unreachable = -10,
    Refused = -11,
    NoMicrophone = -12,
}
