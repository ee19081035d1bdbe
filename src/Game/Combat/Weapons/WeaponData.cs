using System.Globalization;
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>
/// The fire, spread, recoil and movement numbers of the weapon in hand. Spreads (<c>Acc…</c>) are half-angles in
/// degrees; times are seconds.
/// </summary>
public sealed class WeaponData
{
    /// <summary>The time between two shots.</summary>
    public float FireRate;
    public float Acc;
    public float FPS_VibrateRate = 2;
    public float TPS_VibrateRate = 2;
    public Vector3 FPSShakePos = new(0, 0.02f, -0.08f);
    public float FPSShakePower = 10;
    public float TPSShakePower = 10;
    /// <summary>What is left of the shot counter after a step of recovery, and what is then taken off.</summary>
    public float ShotFireDecRate = 0.77f;
    public float ShotFireDec = 0.15f;

    public float AccMin;
    public float AccMax = 2;
    public float AccMinAim;
    public float AccMaxAim = 2;
    public float AccMove = 1;
    public float AccMoveAim = 1;
    public float AccSquat = 1;
    public float AccSquatAim = 1;
    public float AccProne = 1;
    public float AccJump = 2;
    public float AccSuperJump = 25;
    /// <summary>A shot widens the spread by the first times the shot counter, plus the second.</summary>
    public float AccAdd1 = 0.05f;
    public float AccAdd2 = 0.08f;
    public float AccAdd1Aim = 0.05f;
    public float AccAdd2Aim = 0.08f;
    public float AccIronAimRate = 0.667f;

    /// <summary>Where the aim stands after each shot of a spray, in degrees. These are the table's own lists: don't change them.</summary>
    public float[] YawDatas = [];
    public float[] PitchDatas = [];
    public float RecoilRateYaw = 1;
    public float RecoilRatePitch = 1;
    public float RecoilRecoveryRateYaw;
    public float RecoilRecoveryRatePitch;
    public float RecoilRecoverySpeed;

    /// <summary>Pellets of a shot.</summary>
    public int FireBulletNum = 1;
    public float ValidFireRange = 100;
    public float ScopeTime;
    /// <summary>What is left of the spread after a step of recovery.</summary>
    public float AccDec = 0.993f;
    /// <summary>Shots of a burst, and the time between them.</summary>
    public int FireCount;
    public float FireInterval;

    /// <summary>The recoil pattern of a gun that names none: yaws, a back-quote, pitches.</summary>
    public string testYawPitchData =
        "0.0^0.065^0.0^0.045^0.065^-0.18^-0.335^-0.59^-0.27^0.56^0.99^0.735^1.04^1.555^1.61^0.825^0.455^0.18^-0.355^-1.005^"
        + "-0.6^-0.72^-0.605^-0.425^-0.8^-0.93^-0.52^0.12^0.12^1.015`"
        + "0.0^0.13^0.48^1.025^1.605^2.22^2.735^3.105^3.375^3.3^3.345^3.555^3.67^3.505^3.6^3.63^3.76^3.96^3.93^3.76^"
        + "3.715^3.765^3.95^4.015^3.96^4.055^4.045^3.99^3.99^3.59";

    public int weaponId;
    public float walkSpeedRate = 1;
    public float runSpeedRate = 1;
    public float AutoAimAngleCoe = 1;
    public float AutoAimBaseSpeed = 1;
    public float AimMoveRate = 1;
    public WeaponType WeaponType;

    public int RecoilCfgLength { get; set; }

    /// <summary>Loads a gun. Of a grenade or a melee weapon only the speed rates are loaded; the last gun's numbers stay.</summary>
    public void SetWeaponId(int configId)
    {
        weaponId = configId;
        WeaponType = ItemConfigUtils.GetWeaponType(configId);
        if (WeaponType == WeaponType.None && Configs.Grenade.TryGetValue(configId, out var grenade))
        {
            LoadSpeeds(grenade.WalkSpeedRate, grenade.RunSpeedRate);
        }
        else if (WeaponType == WeaponType.Melee && Configs.MeleeWeapon.TryGetValue(configId, out var melee))
        {
            LoadSpeeds(melee.WalkSpeedRate, melee.RunSpeedRate);
        }
        else if (Configs.Weapon.TryGetValue(configId, out var gun))
        {
            LoadSpeeds(gun.WalkSpeedRate, gun.RunSpeedRate);
            LoadFire(gun);
            LoadSpread(gun);
            LoadRecoil(gun);
        }
        else
        {
            EngineLog.Error($"Error WeaponId:{configId}");
        }
    }

    /// <summary>Takes the default recoil pattern.</summary>
    public void Init()
    {
        var halves = testYawPitchData.Split('`');
        YawDatas = Parse(halves[0]);
        PitchDatas = Parse(halves[1]);

        static float[] Parse(string list) => Array.ConvertAll(list.Split('^'), static value => float.Parse(value, CultureInfo.InvariantCulture));
    }

    void LoadSpeeds(float walk, float run)
    {
        walkSpeedRate = walk;
        runSpeedRate = run;
    }

    void LoadFire(Configs.WeaponItem gun)
    {
        FireRate = gun.FireRate;
        FireCount = gun.FireCount;
        FireInterval = gun.FireInterval;
        FireBulletNum = gun.BulletNum;
        ValidFireRange = gun.WeaponPos[^1];
        ScopeTime = gun.EnableScopeDur;
        AutoAimAngleCoe = gun.AutoAimAngleCoe;
        AutoAimBaseSpeed = gun.AutoAimBaseSpeed;
        AimMoveRate = gun.AimMoveAdditive;
    }

    void LoadSpread(Configs.WeaponItem gun)
    {
        AccMin = gun.AccRange_Base;
        AccMax = gun.AccRange_Max;
        AccMinAim = gun.ScopeAccRange_Base;
        AccMaxAim = gun.ScopeAccRange_Max;
        AccMove = gun.AccRateRun2;
        AccMoveAim = gun.AccRateRun;
        AccSquat = gun.AccRateSquat2;
        AccSquatAim = gun.AccRateSquat;
        AccProne = gun.AccRateLie;
        AccJump = gun.AccRateJump;
        AccSuperJump = gun.AccRateTwoJump;
        AccIronAimRate = gun.ScopeIronRate;
        AccAdd1 = gun.AccAdd1;
        AccAdd2 = gun.AccAdd2;
        AccAdd1Aim = gun.ScopeAccAdd1;
        AccAdd2Aim = gun.ScopeAccAdd2;
        ShotFireDecRate = gun.ShotFireDecRate;
        ShotFireDec = gun.ShotFireDec;
        AccDec = gun.AccDec;
    }

    void LoadRecoil(Configs.WeaponItem gun)
    {
        RecoilRateYaw = gun.RecoilRateYaw;
        RecoilRatePitch = gun.RecoilRatePitch;
        RecoilRecoveryRateYaw = gun.RecoilRecoveryRateX;
        RecoilRecoveryRatePitch = gun.RecoilRecoveryRateY;
        RecoilRecoverySpeed = gun.RecoilRecoverySpeed;
        FPS_VibrateRate = gun.ScreenShock[0];
        TPS_VibrateRate = gun.IronSightShock;
        FPSShakePower = gun.ShockPower;
        TPSShakePower = gun.IronSightShockPower;
        FPSShakePos = new Vector3(0, gun.ScreenShock[1], gun.ScreenShock[2]);
        if (Configs.Weapon_RecoilTemplete.TryGetValue(gun.RecoilID, out var pattern))
        {
            YawDatas = pattern.Yaw_params;
            PitchDatas = pattern.Pitch_params;
        }
        else
        {
            Init();
        }
        RecoilCfgLength = Math.Min(YawDatas.Length, PitchDatas.Length);
    }
}
