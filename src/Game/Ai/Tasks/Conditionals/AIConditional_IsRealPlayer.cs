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

public sealed class AIConditional_IsRealPlayer : AIConditionalBase
{
    public SharedActor target = new();

    protected override bool Holds() => target.Present is { IsRealPlayer: true };
}
