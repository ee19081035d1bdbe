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

/// <summary>Turns until the bot faces a place.</summary>
public sealed class AIAction_TurnTo : AIActionBase
{
    public SharedVector3 Position = new();
    /// <summary>Degrees a second; 0 turns at once.</summary>
    public float TurnSpeed;

    protected override ETaskStatus OnUpdate() =>
        RunningUntil(controller.TurnToward(Maths.Normalize((Position.Value - Transform.Position) with { Y = 0 }), TurnSpeed));
}
