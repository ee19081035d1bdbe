using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>The bot plays about in the warm-up.</summary>
public sealed class StateAIBorn(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Born.asset");
