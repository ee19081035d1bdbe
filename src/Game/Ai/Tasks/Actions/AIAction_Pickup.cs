using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>Picks up what is worth having around the bot. With nothing around, it goes on running.</summary>
public sealed class AIAction_Pickup : AIActionBase
{
    AgentProxy? proxy;

    protected override void OnStart()
    {
        base.OnStart();
        if (actor.Get<GoodsGridChecker>() is not { Neighbours: { Count: > 0 } goods }) return;
        proxy = actor.playerController?.AgentProxy;
        proxy?.AutoPickup(goods);
    }

    protected override ETaskStatus OnUpdate() => RunningUntil(proxy?.IsReady() == true);

    protected override void OnEnd() => proxy = null;
}
