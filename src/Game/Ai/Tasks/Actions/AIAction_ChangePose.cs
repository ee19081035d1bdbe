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

/// <summary>Asking for the low pose that the bot has stands it up.</summary>
public sealed class AIAction_ChangePose : AIActionBase
{
    public SharedActorState State = new();

    protected override ETaskStatus OnUpdate()
    {
        actor.ChangePoseState(State.Value);
        return ETaskStatus.Success;
    }
}
