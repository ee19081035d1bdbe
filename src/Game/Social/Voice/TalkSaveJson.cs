namespace Tavrin.Social;

/// <summary>What is kept of a player's voice choices.</summary>
public sealed class TalkSaveJson
{
    /// <summary>True until he has talked for the first time.</summary>
    public bool firstOpenMicrophoneBoo;
    /// <summary>Whom he last chose to talk to and to hear.</summary>
    public TalkType talkType = TalkType.MUTE;
    public ListenerType listenerType = ListenerType.ALL_LISTENER;
}
