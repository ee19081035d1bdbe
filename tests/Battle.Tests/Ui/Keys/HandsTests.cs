using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

/// <summary>What a player wants with his hands he gets as soon as it is possible, and no longer than he wants it.</summary>
public sealed partial class HandsTests
{
    const int MedicalCase = 40300003, Smoke = 10402001, Osprey = 10103002, Helmet = 30200001;

    /// <summary>Armed, and with a mate, so that a deadly hit only downs him.</summary>
    static (HudRig Hud, CharacterNetCore Enemy) InDuo()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        return (new HudRig(battle.Begin()).Armed(), enemy);
    }

    static string Held(HudRig hud) => $"{hud.Actor.m_WeaponsManger!.ActiveGrenade?.ConfigId ?? hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId}";

    static (HudRig Hud, WeaponController Gun) WithRounds(int weapon, int rounds, uint spare = 20)
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, weapon);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        if (spare > 0) hud.Battle.Give(hud.Player, gun.GetAmmoId(), spare);
        gun.InitAmmo(hud.Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet = rounds);
        hud.Panel<CtrlUI_PlayerControl>().RefreshReloadBtn();
        return (hud, gun);
    }
}
