using Tavrin.Character;

namespace Tavrin.Ai;

/// <summary>The bot stands, between two phases.</summary>
public sealed class StateAIIdle(CharacterActor actor, SurvivalAIController controller) : StateAIBase(actor, controller);
