using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Items;

// The sound of a pick-up comes from the first table that knows the item.
public sealed partial class BagModel
{
    bool isSilent;

    /// <summary>Takes over what somebody carries already. Nothing of that is picked up now, so nothing is heard.</summary>
    public void Fill(Action add)
    {
        isSilent = true;
        try
        {
            add();
        }
        finally
        {
            isSilent = false;
        }
    }

    void PlayPickItemSound(int itemId)
    {
        if (Configs.Battle_Bag.TryGetValue(itemId, out var row)) PlaySound(row.PickUpSoundID, row.PickUpSound);
        else PlayPickWeaponSound(itemId);
    }

    void PlayPickWeaponSound(int itemId)
    {
        if (Configs.Weapon.TryGetValue(itemId, out var row)) PlayOneOf(row.PickUpSoundID, row.PickUpSound);
        else PlayPickMeleeWeaponSound(itemId);
    }

    void PlayPickMeleeWeaponSound(int itemId)
    {
        if (Configs.MeleeWeapon.TryGetValue(itemId, out var row)) PlayOneOf(row.PickUpSoundID, row.PickUpSound);
    }

    public void PlayPickGrenadeWeaponSound(int itemId)
    {
        if (Configs.Grenade.TryGetValue(itemId, out var row)) PlayOneOf(row.PickUpSoundID, row.PickUpSound);
    }

    /// <summary>Of several clips the last is never drawn, as with the weapons' own sounds.</summary>
    void PlayOneOf(int soundId, string[] clips)
    {
        if (clips.Length > 0) PlaySound(soundId, clips[clips.Length > 2 ? Randoms.Range(0, clips.Length - 1) : 0]);
    }

    void PlaySound(int soundId, string clip)
    {
        if (!isSilent) AudioMgr.instance?.PlayAudio(soundId, StateTrackType.SELF, clip);
    }
}
