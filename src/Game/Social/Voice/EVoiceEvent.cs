namespace Tavrin.Social;

/// <summary>What an <see cref="IVoice"/> reports.</summary>
public enum EVoiceEvent
{
    Started = 0,
    StartFailed = 1,
    Joined = 2,
    JoinFailed = 3,
    /// <summary>Also unasked, when the line breaks.</summary>
    LeftOne = 4,
    LeftAll = 5,
    Paused = 6,
    Resumed = 7,
    SpeaksToRoom = 8,
    SpeakFailed = 9,
    OtherBeganSpeaking = 20,
    OtherStoppedSpeaking = 21,
    ListensToOther = 27,
    IgnoresOther = 28,
    WhiteListApplied = 62,
    WhiteListRefused = 63,
}
