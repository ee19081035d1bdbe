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

public sealed class AIAction_GetActiveWeapon : AIActionBase
{
    public SharedWeaponController weaponController = new();

    protected override void OnStart()
    {
        base.OnStart();
        if (actor.m_WeaponsManger is { } weapons) weaponController.Value = weapons.GetActiveWeapon();
    }
}
