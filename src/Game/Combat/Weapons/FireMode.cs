namespace Tavrin.Combat;

/// <summary>What a pull of the trigger does.</summary>
public enum FireMode
{
    auto = 1,
    single = 2,
    burst = 3,
    /// <summary>One shot, after which the bolt or the pump is worked.</summary>
    plug = 4,
}
