namespace Tavrin.Character;

/// <summary>The states and lengths of the reload animations, which bodies and guns share.</summary>
public static class ReloadClips
{
    public const string Normal = "Reload_Normal";
    public const string Quick = "Reload_Quick";
    public const string SingleStart = "Reload_Single_Start";
    public const string SingleKeep = "Reload_Single_Keep";
    public const string SingleEnd = "Reload_Single_End";
    public const string Launcher = "Launcher_Reload";
    public const string Bolt = "ManualReload";

    /// <summary>The speed at which a kind of clip takes so many seconds; null where the speed is left as it is.</summary>
    public static float? Speed(ReloadAnimType type, int clipKind, float seconds) => (type, clipKind) switch
    {
        (ReloadAnimType.Single, _) => null,
        (_, 5) => 1,
        (ReloadAnimType.Quick, 3) => 1.8f / seconds,
        (ReloadAnimType.Quick, 4) => 7.1f / seconds,
        (ReloadAnimType.Quick, _) => 2.167f / seconds,
        (_, 0) => 3 / seconds,
        (_, 1) => 4.333f / seconds,
        (_, 3) => 2 / seconds,
        (_, 4) => 8.2f / seconds,
        (_, 98) => 4 / seconds,
        _ => null,
    };
}
