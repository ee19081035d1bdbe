namespace Tavrin.Bench;

/// <summary>How fast a session is played.</summary>
/// <param name="Frames">Of a client, in a second of the game.</param>
/// <param name="Speed">Seconds of the game in a real one. In slow motion a busy machine keeps up, and the traffic is that of a quiet one.</param>
readonly record struct Pace(int Frames, double Speed);
