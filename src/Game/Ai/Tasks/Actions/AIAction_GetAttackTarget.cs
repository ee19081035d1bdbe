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

public sealed class AIAction_GetAttackTarget : AIActionBase
{
    public SharedActor Actor = new();

    protected override ETaskStatus OnUpdate()
    {
        Actor.Value = controller.AttackTarget;
        return ETaskStatus.Success;
    }
}
