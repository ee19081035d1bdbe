using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>One gun or melee weapon, on the ground or carried: its numbers, its rounds and, on a client, its model.</summary>
public sealed partial class WeaponController(int configId) : BaseController(configId)
{
    /// <summary>A carried gun is this much smaller than one on the ground.</summary>
    const float CarriedScale = 0.7f;
    const int MagazineQualities = 4;

    public WeaponType weaponType;
    public WeaponPos weaponPos;
    public string ModelURL = "";
    public float ModelScale = 1;
    /// <summary>The parts that are built into it, if any.</summary>
    public WeaponDefaultParts? DefaultParts;

    public uint NetId;
    public BagNoWeaponType MainWeaponPos;
    public int WeaponIndex;
    /// <summary>It is in hand.</summary>
    public bool isActive;
    public CharEqpItemType EqpItemType;
    public int CurAmmo;
    public FireMode CurFireType;
    /// <summary>On the client that fires it. Each gun has its own pace, so that none waits for another one's.</summary>
    public double LastShotTime = double.NegativeInfinity;
    /// <summary>When its bolt or pump will be home, while that is worked.</summary>
    public double BoltHomeTime = double.NegativeInfinity;

    /// <summary>The row of a gun; an empty one for a melee weapon.</summary>
    public Configs.WeaponItem Row { get; private set; } = new();

    public int Magazine => Row.Magzine;

    /// <summary>The id of the weapon that a skin stands for.</summary>
    public int OriginId => BattleHelper.GetOriginWeapon(ConfigId);

    public override void DataInit()
    {
        weaponType = ItemConfigUtils.GetWeaponType(ConfigId);
        if (IsGun) LoadGun(Configs.Weapon[ConfigId]);
        else LoadMelee(Configs.MeleeWeapon[ConfigId]);
    }

    public void SetItemData(CharEqpItemGun record)
    {
        WeaponIndex = record.WeaponIndex;
        isActive = record.isActive;
        NetId = record.NetID;
        MainWeaponPos = record.MainWeaponPos;
        EqpItemType = record.EqpType;
    }

    public void SetItemPos(int mainWeaponPos, int eqpItemType)
    {
        MainWeaponPos = (BagNoWeaponType)mainWeaponPos;
        EqpItemType = (CharEqpItemType)eqpItemType;
    }

    public void InitAmmo(int rounds) => CurAmmo = rounds;

    public bool HasAmmo() => CurAmmo > 0;

    /// <summary>Takes a round, also from an empty gun. True when none is left.</summary>
    public bool UseAmmo() => --CurAmmo < 1;

    /// <summary>The item id of its ammunition; 0 when it takes none.</summary>
    public int GetAmmoId() => Configs.Weapon_Slot.GetValueOrDefault(OriginId)?.AmmoID ?? 0;

    /// <summary>The rounds that a magazine of a quality adds.</summary>
    public int ExtraRounds(int magazineQuality) => Row.MagzineChange is { Length: MagazineQualities } sizes ? sizes[Math.Clamp(magazineQuality, 1, MagazineQualities) - 1] - Magazine : 0;

    /// <summary>Whether a part fits.</summary>
    public bool CanEquipSlot(int itemId) =>
        Configs.Weapon_Slot.TryGetValue(OriginId, out var slots) && Configs.Battle_Bag.TryGetValue(itemId, out var part) && slots.Takes(part);

    public bool CanSwitchMode() => Row.FireType is { Length: > 1 };

    public void SetCurFireMode(FireMode mode) => CurFireType = mode;

    /// <summary>The mode after another; the first after the last, and after one that the gun lacks.</summary>
    public FireMode GetNextMode(FireMode mode) =>
        Row.FireType is { Length: > 0 } modes ? (FireMode)modes[(Array.IndexOf(modes, (int)mode) + 1) % modes.Length] : mode;

    /// <summary>It shoots; so does a bow.</summary>
    public bool IsGun => weaponType != WeaponType.Melee;

    public bool IsBowSpecialType() => OriginId == Const.BowId;

    public bool IsMGLSpecialType() => OriginId == Const.MGLId;

    /// <summary>It is drawn or charged, and strikes on release.</summary>
    public bool IsChargeWeapon() => IsBowSpecialType() || ConfigId == Const.EnergySwordId;

    /// <summary>It has no sights.</summary>
    public bool IsNoAimWeaponType() => weaponType is WeaponType.Special or WeaponType.Melee or WeaponType.None;

    void LoadMelee(Configs.MeleeWeaponItem row)
    {
        weaponPos = WeaponPos.Melee;
        ModelURL = row.ModelUrl;
        ModelScale = 1;
    }

    void LoadGun(Configs.WeaponItem row)
    {
        Row = row;
        weaponPos = weaponType == WeaponType.Pistol ? WeaponPos.Assist : WeaponPos.Main;
        CurFireType = (FireMode)row.FireType[0];
        ModelURL = row.ModelUrl;
        ModelScale = Configs.BattleItemRefresh.TryGetValue(OriginId, out var onGround) ? CarriedScale * onGround.ModelScale : 1;
        if (Configs.Weapon_Slot.TryGetValue(OriginId, out var slots))
            DefaultParts = slots.DefultSlot is [not 0, ..] ? new WeaponDefaultParts(slots.DefultSlot) : null;
    }
}
