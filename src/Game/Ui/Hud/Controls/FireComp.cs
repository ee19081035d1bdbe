/*
 * Picks the fire button's picture from the weapon type in hand and, for grenades, the grenade
 * type. It refreshes once on creation and then with each MSG_WEAPON_CHANGED, until it is
 * destroyed.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Shows on a fire button what is in hand.</summary>
public sealed class FireComp : Component
{
    const string strRiotSprite = "quantouxuanzhongtai_jccz_btn", strMeleeSprite = "bishou", strGunSprite = "kaiqiangxuanzhongtai";
    const string strGrenadeSprite = "shouliudan", strSmogSprite = "yanwudan", strBananaSprite = "xiangjiaopi_jccz_btn";

    Image fireSprite = null!;

    protected override void OnCreated()
    {
        fireSprite = Get<Image>()!;
        EventCenter.register(Events.MSG_WEAPON_CHANGED, RefreshState);
        // The event tells only of changes, so a weapon already in hand is read here.
        if (CharacterManager.GetLocalCharacter() is { } player) RefreshState(player.Actor);
    }

    protected override void OnDestroyed() => EventCenter.unRegister(Events.MSG_WEAPON_CHANGED, RefreshState);

    void RefreshState(CharacterActor actor)
    {
        // The grenade type counts only while a grenade is in hand: a knife with a smog grenade
        // active still shows the knife.
        var name = (actor.m_WeaponsManger?.CurWeaponType, actor.m_WeaponsManger?.ActiveGrenade?.GrenadeType) switch
        {
            (CurWeaponType.Riot, _) => strRiotSprite,
            (CurWeaponType.Melee, _) => strMeleeSprite,
            (CurWeaponType.Gun, _) => strGunSprite,
            (CurWeaponType.Grenade, GrenadeType.Grenade) => strGrenadeSprite,
            (CurWeaponType.Grenade, GrenadeType.Smog) => strSmogSprite,
            (CurWeaponType.Grenade, GrenadeType.BananaPeel) => strBananaSprite,
            _ => null,
        };
        // Without a weapon manager, or with a type not listed, the last picture stays.
        if (name != null) fireSprite.Show(HudPictures.Battle(name));
    }
}
