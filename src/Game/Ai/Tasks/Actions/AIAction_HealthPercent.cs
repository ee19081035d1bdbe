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

/// <summary>From 0 to 1; 0 for nobody.</summary>
public sealed class AIAction_HealthPercent : BehaviourTask
{
    public SharedActor target = new();
    public SharedFloat percent = new();

    protected override void OnStart() => percent.Value = target.Present is { } actor ? BotRules.HealthShare(actor.Core.CharData) : 0;
}
