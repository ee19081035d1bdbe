namespace Tavrin.Engine;

[Flags]
enum EComponentState : byte
{
    None = 0,
    /// <summary>OnCreated has begun.</summary>
    Created = 1,
    /// <summary>OnEnabled has begun, OnDisabled has not.</summary>
    Enabled = 2,
    Started = 4,
    /// <summary>Marked for the end of the frame.</summary>
    Doomed = 8,
    Destroyed = 16,
}
