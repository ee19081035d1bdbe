/*
 * Turns a weapon id into its lobby pose and clips by searching the gun table, then the melee
 * table, and passing the row found through From.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>How a figure in the lobby holds a weapon and shows it off.</summary>
/// <param name="IntervalSeconds">The least and the most time between two shows.</param>
public sealed record WeaponDisplay(
    CharacterBonePartType Bone, float Scale, Vector3 Offset, Vector3 Euler, string IdleClip, string[] ShowClips, float[] IntervalSeconds)
{
    public static WeaponDisplay Of(int weaponId)
    {
        if (Configs.Weapon.TryGetValue(weaponId, out var gun))
            return From(gun.DisplayBone, gun.DisplayScale, gun.DisplayOffset, gun.DisplayRotation, gun.DisplayIdle, gun.DisplayShow, gun.DisplayInterval);
        if (Configs.MeleeWeapon.TryGetValue(weaponId, out var melee))
            return From(melee.DisplayBone, melee.DisplayScale, melee.DisplayOffset, melee.DisplayRotation, melee.DisplayIdle, melee.DisplayShow, melee.DisplayInterval);
        // An id in neither table still gives a usable value, not null: scale 1, no offset or turn,
        // and empty arrays, so check their length before indexing.
        return new(CharacterBonePartType.None, 1, Vector3.Zero, Vector3.Zero, "", [], []);
    }

    /// <summary>
    /// The bone number is cast unchecked, and the clip and interval arrays are kept by reference,
    /// so writing to them would change the caller's arrays.
    /// </summary>
    static WeaponDisplay From(int bone, float scale, float[] offset, float[] euler, string idle, string[] shows, float[] interval) =>
        new((CharacterBonePartType)bone, scale, Util.Vector3FromArray(offset, 0), Util.Vector3FromArray(euler, 0), idle, shows, interval);
}
