using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Does nothing, and succeeds.</summary>
public sealed class AIAction_Idle : BehaviourTask;
