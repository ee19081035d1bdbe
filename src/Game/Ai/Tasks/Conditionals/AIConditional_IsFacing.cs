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

public sealed class AIConditional_IsFacing : ConditionalTask
{
    public SharedActor Actor = new();
    public float Degrees = 10;

    protected override bool Holds() =>
        Actor.Present is { } target && Maths.Angle(Transform.Forward, (target.Transform.Position - Transform.Position) with { Y = 0 }) <= Degrees;
}
