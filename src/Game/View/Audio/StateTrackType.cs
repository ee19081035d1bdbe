namespace Tavrin.View;

/// <summary>Whose sound it is, which chooses the track of its row.</summary>
public enum StateTrackType
{
    NONE = 0,
    SELF = 1,
    OTHER = 2,
    OUT_OTHER = 3,
}
