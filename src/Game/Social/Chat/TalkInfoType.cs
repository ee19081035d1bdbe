namespace Tavrin.Social;

/// <summary>The kind of a chat line.</summary>
public enum TalkInfoType
{
    None = 0,
    Friend = 1,
    /// <summary>A text or a quick phrase.</summary>
    TeamNormal = 2,
    /// <summary>A line that also puts a mark on a place or an item.</summary>
    TeamMark = 3,
}
