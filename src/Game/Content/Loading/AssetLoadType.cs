/*
 * How an AssetObject was last asked for: Sync blocks, Async answers through a callback.
 */
namespace Tavrin.Content;

public enum AssetLoadType { Sync = 1, Async = 2 }
