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

/// <summary>There are rounds in the gun itself.</summary>
public sealed class AIConditional_HasAmmo : ConditionalTask
{
    public SharedWeaponController weaponController = new();

    protected override bool Holds() => weaponController.Value?.HasAmmo() == true;
}
