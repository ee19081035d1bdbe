/*
 * Tells a carrier's connection from a local network, None being the default.
 */
namespace Tavrin.Engine;

public enum EReachability { None = 0, Carrier = 1, LocalNetwork = 2 }
