using Tavrin.Character;

namespace Tavrin.Ai;

/// <summary>The bot plays about in the warm-up.</summary>
public sealed class StateAIBorn(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Born.asset");
