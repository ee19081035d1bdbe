/*
 * Selects whether BundleObject.Load opens a pack at once or in the background.
 */
namespace Tavrin.Content;

public enum BundleLoadType { Sync = 1, Async = 2 }
