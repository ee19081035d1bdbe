using System.Globalization;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>What a character's fire loop goes by: the row of the gun that he holds or held last, in its fire mode, and its recoil.</summary>
public sealed class WeaponData
{
    /// <summary>The recoil pattern of a gun that names none: yaws, a back-quote, pitches.</summary>
    const string testYawPitchData =
        "0.0^0.065^0.0^0.045^0.065^-0.18^-0.335^-0.59^-0.27^0.56^0.99^0.735^1.04^1.555^1.61^0.825^0.455^0.18^-0.355^-1.005^"
        + "-0.6^-0.72^-0.605^-0.425^-0.8^-0.93^-0.52^0.12^0.12^1.015`"
        + "0.0^0.13^0.48^1.025^1.605^2.22^2.735^3.105^3.375^3.3^3.345^3.555^3.67^3.505^3.6^3.63^3.76^3.96^3.93^3.76^"
        + "3.715^3.765^3.95^4.015^3.96^4.055^4.045^3.99^3.99^3.59";

    /// <summary>Until the first gun.</summary>
    static readonly Configs.WeaponItem noGun = new() { ShockPower = 10, IronSightShockPower = 10, AimMoveAdditive = 1, WeaponPos = [100], FireType = [(int)FireMode.auto] };

    /// <summary>The row of the last gun. A grenade or a melee weapon leaves it.</summary>
    public Configs.WeaponItem Gun { get; private set; } = noGun;

    public FireMode Mode { get; set; } = FireMode.auto;

    public int weaponId { get; private set; }

    /// <summary>What the weapon in hand leaves of its bearer's speed.</summary>
    public float walkSpeedRate { get; private set; } = 1;

    public float runSpeedRate { get; private set; } = 1;

    /// <summary>The seconds between two shots, or between two bursts.</summary>
    public float FireRate => SwapsTimes ? Gun.FireInterval : Gun.FireRate;

    /// <summary>The seconds between the shots of a burst.</summary>
    public float FireInterval => SwapsTimes ? Gun.FireRate : Gun.FireInterval;

    public float ValidFireRange => Gun.WeaponPos[^1];

    /// <summary>Where the aim stands after each shot of a spray, in degrees. These are the table's own lists: don't change them.</summary>
    public float[] YawDatas { get; private set; } = [];

    public float[] PitchDatas { get; private set; } = [];

    public int RecoilCfgLength => Math.Min(YawDatas.Length, PitchDatas.Length);

    /// <summary>Several shots follow from one pull, in its first fire mode.</summary>
    public bool Sprays => (FireMode)Gun.FireType[0] is FireMode.auto or FireMode.burst;

    /// <summary>A row names the time between two pulls for its first mode, so the two change places between a burst and any other mode.</summary>
    bool SwapsTimes => (Mode == FireMode.burst) != (Gun.FireType[0] == (int)FireMode.burst);

    /// <summary>Takes a gun. Of a grenade or a melee weapon only the speeds count; the last gun's numbers stay.</summary>
    public void SetWeaponId(int configId)
    {
        weaponId = configId;
        if (Configs.Grenade.TryGetValue(configId, out var grenade)) SetSpeeds(grenade.WalkSpeedRate, grenade.RunSpeedRate);
        else if (Configs.MeleeWeapon.TryGetValue(configId, out var melee)) SetSpeeds(melee.WalkSpeedRate, melee.RunSpeedRate);
        else if (Configs.Weapon.TryGetValue(configId, out var gun)) Take(gun);
        else EngineLog.Error($"Error WeaponId:{configId}");
    }

    void SetSpeeds(float walk, float run)
    {
        walkSpeedRate = walk;
        runSpeedRate = run;
    }

    void Take(Configs.WeaponItem gun)
    {
        Gun = gun;
        SetSpeeds(gun.WalkSpeedRate, gun.RunSpeedRate);
        if (Configs.Weapon_RecoilTemplete.TryGetValue(gun.RecoilID, out var pattern))
        {
            YawDatas = pattern.Yaw_params;
            PitchDatas = pattern.Pitch_params;
            return;
        }
        var halves = testYawPitchData.Split('`');
        YawDatas = Parse(halves[0]);
        PitchDatas = Parse(halves[1]);

        static float[] Parse(string list) => Array.ConvertAll(list.Split('^'), static value => float.Parse(value, CultureInfo.InvariantCulture));
    }
}
