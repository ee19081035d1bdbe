using System.Numerics;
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

/// <summary>The world's origin for nobody.</summary>
public sealed class AIAction_GetPosition : BehaviourTask
{
    public SharedActor Actor = new();
    public SharedVector3 Position = new();

    protected override void OnStart() => Position.Value = Actor.Present?.Transform.Position ?? Vector3.Zero;
}
