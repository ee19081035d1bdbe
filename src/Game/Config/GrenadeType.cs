namespace Tavrin.Config;

/// <summary>The kind of a throwable; 0 is none.</summary>
public enum GrenadeType
{
    Grenade = 401,
    Smog = 402,
    BananaPeel = 403,
}
