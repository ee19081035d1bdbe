namespace Tavrin.Character;

/// <summary>On the server: whether there is a person at the controls of a character.</summary>
public enum EPresence
{
    /// <summary>Nobody ever is.</summary>
    Bot,

    /// <summary>His client still loads the battle, for the first time or anew.</summary>
    Loading,
    Plays,

    /// <summary>He may be back in a moment.</summary>
    LineLost,

    /// <summary>He has given up or stood idle, or was awaited for too long.</summary>
    Left,
}
