/*
 * Ranks log lines; without listeners, EngineLog prints only Info to standard output.
 */
namespace Tavrin.Engine;

public enum ELogLevel { Info, Warning, Error }
