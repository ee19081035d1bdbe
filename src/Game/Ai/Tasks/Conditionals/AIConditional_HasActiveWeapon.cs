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

public sealed class AIConditional_HasActiveWeapon : AIConditionalBase
{
    protected override bool Holds() => actor.m_WeaponsManger?.GetActiveWeapon() != null;
}
