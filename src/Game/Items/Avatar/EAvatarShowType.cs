namespace Tavrin.Items;

/// <summary>The form of a body.</summary>
public enum EAvatarShowType
{
    none = 0,
    /// <summary>Parts on a bare skeleton.</summary>
    looseAvatar = 1,
    /// <summary>One model for the whole body.</summary>
    suitAvatar = 2,
}
