using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Battle;

/// <summary>Rules and records that all battle code shares.</summary>
public static partial class CommonTool
{
    /// <summary>How many of the guns that were held longest are kept.</summary>
    const int FavouriteCount = 2;

    /// <summary>One total a weapon, the shortest first.</summary>
    public static readonly List<WeaponRecord> WeaponRecordList = [];
    /// <summary>The guns that the local player holds now.</summary>
    public static readonly List<WeaponRecord> WeaponCurrentList = [];

    static CommonTool() => Statics.OnReset(ForgetWeapons);

    /// <summary>Before a battle: what was held in the one before, or left on the range, is none of its report's business.</summary>
    public static void ForgetWeapons()
    {
        WeaponRecordList.Clear();
        WeaponCurrentList.Clear();
    }

    /// <summary>The local player holds a gun from now on.</summary>
    public static void AddWeaponRecord(uint netId, int weaponId) => WeaponCurrentList.Add(new WeaponRecord(netId, weaponId));

    /// <summary>The local player no longer holds a gun.</summary>
    public static void RemoveWeaponRecord(uint netId)
    {
        if (WeaponCurrentList.Find(open => open.NetId == netId) is not { } record) return;
        record.EndTime = (float)Time.Now;
        WeaponCurrentList.Remove(record);
        if (WeaponRecordList.Find(total => total.WeaponId == record.WeaponId) is { } total)
        {
            total.Add(record);
            return;
        }
        WeaponRecordList.Add(record);
        WeaponRecordList.Sort();
        if (WeaponRecordList.Count > FavouriteCount) WeaponRecordList.RemoveRange(0, WeaponRecordList.Count - FavouriteCount);
    }

    /// <summary>Reports the guns that the local player held longest in this battle, and forgets them.</summary>
    public static void SendWeaponEvent()
    {
        for (var i = WeaponCurrentList.Count - 1; i >= 0; i--) RemoveWeaponRecord(WeaponCurrentList[i].NetId);
        for (var i = WeaponRecordList.Count - 1; i >= 0; i--) DotHelper.Event(eDotEvent.clearance, "Preferred_weapon", WeaponRecordList[i].WeaponId);
        WeaponRecordList.Clear();
    }
}
