using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.Combat;

/// <summary>A grenade: on the ground, in the bag, or in flight. For each throw the server takes one from the <see cref="ItemPool"/>.</summary>
public sealed partial class ItemGrenade : Item
{
    const float WaterSearchMetres = 100;

    /// <summary>Clients play the blast. Under water a frag grenade throws up a fountain instead.</summary>
    [ClientCall]
    void OnRpc_OnBomb(string? vfxName, Vector3 hitPos, int canItemId)
    {
        var isFrag = ItemConfigUtils.GetGrenadeType(canItemId) == GrenadeType.Grenade;
        if (isFrag && Physics.Raycast(hitPos, Vector3.UnitY, out var surface, WaterSearchMetres, LayerHelper.GetLayerMask(ELayer.Water)))
            BattleResManager.PlayEffectBombVFX(BATTLE_EFFECT.BOMB_WATER_VFX, surface.Point);
        else if (!string.IsNullOrEmpty(vfxName))
            BattleResManager.PlayEffectBombVFX(vfxName, hitPos);
        if (Configs.Grenade.TryGetValue(canItemId, out var row)) PlayOneOf(row.BlastSound, row.BlastSoundID, hitPos);
    }

    [ClientCall]
    void OnRpc_OnBounce(int itemId, Vector3 hitPos)
    {
        if (Configs.Grenade.TryGetValue(itemId, out var row)) PlayOneOf(row.MissileBounceSound, row.MissileBounceSoundID, hitPos);
    }

    [ClientCall]
    void OnRpc_OnBananaTrapEnter(Vector3 dir)
    {
        if (!CommonConst.isHost) PickDropHandler?.PickUp();
        SceneObject.Slip(dir);
    }

    /// <summary>The last of several clips is never drawn.</summary>
    static void PlayOneOf(string[] clips, int soundId, Vector3 position)
    {
        if (clips.Length > 0) CombatSounds.PlayAt(soundId, position, clips[Randoms.Range(0, Math.Max(1, clips.Length - 1))]);
    }
}
