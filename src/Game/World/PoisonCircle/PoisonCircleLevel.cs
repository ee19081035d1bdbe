namespace Tavrin.World;

/// <summary>One row of PoisonCircleConfig. The first gives the starting circle and the wait before the poison begins.</summary>
/// <param name="CircleRadius">Metres of its safe circle.</param>
/// <param name="FindPointRadius">How many metres its centre may lie from the current one; below 1, anywhere that keeps it inside.</param>
/// <param name="PoisonSafeTime">Seconds before it shrinks.</param>
/// <param name="CircleMoveTime">Seconds that it shrinks.</param>
/// <param name="PoisonDamage">Each second outside, while this level is the target.</param>
public readonly record struct PoisonCircleLevel(int CircleRadius, int FindPointRadius, int PoisonSafeTime, int CircleMoveTime, int PoisonDamage);
