namespace Tavrin.Ai;

/// <inheritdoc/>
public sealed class AIAction_RandomPoint : AIAction_RandomXZ;
