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

public sealed class AIConditional_IsWeaponType : ConditionalTask
{
    public SharedWeaponController weaponController = new();
    public SharedWeaponType weaponType = new();

    protected override bool Holds() => weaponController.Value?.weaponType == weaponType.Value;
}
