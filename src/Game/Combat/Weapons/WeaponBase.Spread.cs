using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Combat;

// Recoil and spread: how shots build them up, and how they recover.
public sealed partial class WeaponBase
{
    /// <summary>The tables give recovery by the step, of which there are sixty a second at every frame rate.</summary>
    const float RecoveryStepSeconds = 1 / 60f;
    /// <summary>Keeps the rounding of frame times from putting a step off to the next frame.</summary>
    const float RecoveryStepTolerance = 0.0005f;
    /// <summary>The part of its way to the true spread that the crosshair goes in a step.</summary>
    const float CrosshairFollowRate = 10 * RecoveryStepSeconds;

    float shotFire;
    float lastShotFire;
    float deltaFireYaw;
    float deltaFirePitch;
    float FireAcc;
    float motionAcc;
    float curSaveAcc;
    float lastAcc;
    float unspentRecoverySeconds;

    /// <summary>The shots of the current spray. It falls again while the gun rests, and picks the step of the recoil pattern.</summary>
    public float ShotFire => shotFire;

    /// <summary>The half-angle of the cone of fire, in degrees.</summary>
    public float curAcc { get; private set; }

    ESight Sight => !m_Owner.IsAim ? ESight.Hip
        : m_Owner.playerController is { HasMultipyScope: true } ? ESight.Magnified
        : ESight.Iron;

    void CaculateMotionAcc()
    {
        if (m_Owner.IsJumping) motionAcc = m_Owner.isSuperJumping ? wpData.Gun.AccRateTwoJump : wpData.Gun.AccRateJump;
        else if (m_Owner.MoveSpeed <= MovingSpeed) motionAcc = 0;
        else if (m_Owner.PoseState == eActorState.Squat) motionAcc = m_Owner.IsAim ? wpData.Gun.AccRateSquat : wpData.Gun.AccRateSquat2;
        else if (m_Owner.PoseState == eActorState.Stand) motionAcc = m_Owner.IsAim ? wpData.Gun.AccRateRun : wpData.Gun.AccRateRun2;
    }

    void Kick(WeaponController weapon)
    {
        lastShotFire = ++shotFire;
        calculateYawPitch(weapon);
        FireAcc = SpreadRules.AfterShot(wpData.Gun, Sight, FireAcc, shotFire);
        CalculateCurAcc(weapon);
        if (AppConst.DebugModelBoo)
        {
            Log.log($"测试LOG：shotFire：{shotFire}");
            Log.log($"测试LOG： 当前 精准 curAcc：{curAcc}");
        }
        onApplyRecoil?.Invoke(deltaFireYaw, -deltaFirePitch, m_Owner.IsAim ? wpData.Gun.ScreenShock[0] : wpData.Gun.IronSightShock);
    }

    /// <summary>The share of the last shot's recoil, to the side and up, that skills and parts have left.</summary>
    public Vector2 RecoilRate { get; private set; } = Vector2.One;

    void calculateYawPitch(WeaponController weapon)
    {
        if (wpData.weaponId == 0) wpData.SetWeaponId(weapon.ConfigId);
        var step = SpreadRules.RecoilIndex(shotFire, wpData.RecoilCfgLength);
        if (step < 1) return;
        var byBuffs = m_Owner.IsAim ? 0 : m_Owner.Core.CharDataOwner.GetWeaponRecoil(weapon.weaponType);
        RecoilRate = Vector2.Max(Vector2.Zero, new(byBuffs + Parts.GunYawRate, byBuffs + Parts.GunPitchRate));
        // A scope magnifies the kick too. A gun that sprays would leave its target with the second shot.
        var seen = Sight == ESight.Magnified && wpData.Sprays ? 1 / MathF.Sqrt(Parts.Magnification) : 1;
        deltaFireYaw = (wpData.YawDatas[step] - wpData.YawDatas[step - 1]) * wpData.Gun.RecoilRateYaw * (byBuffs + Parts.GunYawRate) * seen;
        deltaFirePitch = (wpData.PitchDatas[step] - wpData.PitchDatas[step - 1]) * wpData.Gun.RecoilRatePitch * (byBuffs + Parts.GunPitchRate) * seen;
    }

    void stopFireFrame()
    {
        unspentRecoverySeconds += Time.Delta;
        while (unspentRecoverySeconds >= RecoveryStepSeconds - RecoveryStepTolerance)
        {
            unspentRecoverySeconds -= RecoveryStepSeconds;
            shotFire = MathF.Max(0, shotFire * wpData.Gun.ShotFireDecRate * Parts.ShotFireDecRate - wpData.Gun.ShotFireDec * Parts.RecoilRecoverRate);
            FireAcc = SpreadRules.TowardRest(wpData.Gun, Sight, FireAcc * wpData.Gun.AccDec * Parts.DeAccRate, shotFire, lastShotFire);
            CalculateCurAcc(tempWeapon!);
        }
    }

    void CalculateCurAcc(WeaponController weapon)
    {
        var precision = m_Owner.Core.CharDataOwner.GetWeaponPrecision(weapon.weaponType);
        var curNoActionAcc = Parts.AccBaseRate * (1 - precision);
        // What a part or a skill promises holds for all of the spread: much of it comes from the steps or the jump.
        curAcc = (motionAcc + FireAcc) * curNoActionAcc;
        if (curNoActionAcc != curSaveAcc && AppConst.DebugModelBoo)
            Log.log($"测试LOG：默认精准度：{FireAcc}，加减BUFF精准度：{precision}， 加减动作精准度 = {motionAcc}， 最总精准度 = {curAcc}");
        curSaveAcc = curNoActionAcc;

        lastAcc = Maths.Lerp(lastAcc, curAcc, CrosshairFollowRate);
        if (weapon.weaponType != WeaponType.Special) EventCenter.targetFire(m_Owner, Events.ON_ACCURATE_CHANGED, lastAcc);
    }
}
