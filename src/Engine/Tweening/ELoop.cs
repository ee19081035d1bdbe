namespace Tavrin.Engine;

/// <summary>What a tween does when it has reached its end and has loops left.</summary>
public enum ELoop
{
    Restart = 0,
    /// <summary>Runs back the way it came.</summary>
    Yoyo = 1,
    /// <summary>Goes on from where it ended.</summary>
    Incremental = 2,
}
