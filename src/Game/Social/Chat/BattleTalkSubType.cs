namespace Tavrin.Social;

/// <summary>The tabs of the chat.</summary>
public enum BattleTalkSubType
{
    Quick = 0,
    History = 1,
    Friend = 2,
    Watch = 3,
}
