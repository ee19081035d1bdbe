namespace Tavrin.Config;

/// <summary>A step of reloading a gun, each with sounds of its own.</summary>
public enum HandGunType
{
    OUT_CLIP,
    IN_CLIP,
    PULL_PLUG,
    SING_RELOAD,
    LAUNCHER_RELOAD,
}
