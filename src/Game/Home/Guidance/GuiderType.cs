namespace Tavrin.Home;

/// <summary>For whom a step of the guidance is meant.</summary>
public enum GuiderType
{
    Noob = 1,
    HolyGod = 2,
    Both = 3,
}
