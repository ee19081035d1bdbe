using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Despite its name a plain component, which does nothing. A tree cannot use it.</summary>
public sealed class AIAction_RayDown : Component;
