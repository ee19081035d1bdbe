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
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Ai;

/// <summary>The bot's hands are free for the next shot or blow.</summary>
public sealed class AIConditional_IsReady : AIConditionalBase
{
    protected override bool Holds() => actor.AgentState == AgentState.Idle && !actor.ChangeWeapon && !controller.IsFiring;
}
