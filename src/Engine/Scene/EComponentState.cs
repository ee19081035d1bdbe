namespace Tavrin.Engine;

[Flags]
enum EComponentState : byte
{
    None = 0,
    /// <summary>OnCreated has begun.</summary>
    Created = 1,
    /// <summary>OnEnabled has begun, OnDisabled has not.</summary>
    Enabled = 2,
    /// <summary>OnStart has begun, or there is none.</summary>
    Started = 4,
    /// <summary>Marked for the end of the frame.</summary>
    Doomed = 8,
    /// <summary>Its last callbacks have begun; nothing enables it any more.</summary>
    Dying = 16,
    Destroyed = 32,
}
