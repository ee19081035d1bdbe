/*
 * Unloaded is 0, so a new LoadHandler starts in it.
 */
namespace Tavrin.World;

public enum LoadState
{
    Unloaded = 0,
    Loaded = 1,
    Loading = 2,
}
