namespace Tavrin.Social;

/// <summary>What is kept of a player's voice choices.</summary>
public sealed class TalkSaveJson
{
    /// <summary>True until he has been asked whether to open the microphone.</summary>
    public bool firstOpenMicrophoneBoo;
}
