using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

public sealed partial class CameraController
{
    const float KickFollowRate = 12;
    const float TinyTurn = 1e-4f;

    readonly BurstRecoil burst = new();
    readonly HipKick kick = new();
    /// <summary>The camera's roll.</summary>
    float m_VibrateZ;

    /// <summary>Sniper rifles and shotguns kick and settle when they are fired from the hip.</summary>
    bool sniperShake { get; set; }

    /// <summary>No such kick is under way.</summary>
    public bool recoverOver => !sniperShake || kick.IsOver;

    /// <summary>One shot's recoil in degrees. An upward kick is a negative pitch.</summary>
    public void RecoilSet(float recoilYaw, float recoilPitch, float vibrate)
    {
        m_VibrateZ = recoilPitch * vibrate < 0 ? -vibrate : vibrate;
        SetAutoRecover();
        if (sniperShake) kick.Start(new Vector2(recoilYaw, recoilPitch), m_Actor?.playerController?.m_Weapon?.RecoilRate ?? Vector2.One);
        else burst.Add(new Vector2(recoilYaw, recoilPitch));
    }

    public void AddFireCount() => burst.CountShot();

    /// <summary>The fire loop tells every frame whether the trigger is let go, and how much of a burst's recoil then comes back.</summary>
    public void SetAutoFireOver(bool isOver, float rateYaw, float ratePitch, float recoverSpeed)
    {
        if (!m_Actor.IsAlive()) return;
        burst.IsReleased = isOver;
        if (!isOver || burst.Shots == 0) return;
        burst.Recover(new Vector2(rateYaw, ratePitch), recoverSpeed, m_Actor.m_WeaponsManger?.GetCurWeaponScope() ?? ScopeType.None);
    }

    /// <summary>Chooses the kind of recoil for the weapon in hand.</summary>
    public void SetAutoRecover() =>
        sniperShake = m_Actor is { IsAim: false } && m_Actor.m_WeaponsManger?.GetActiveWeapon()?.weaponType is WeaponType.Sniper or WeaponType.ShotGun;

    /// <summary>The player has turned the view himself: what a burst has moved so far does not come back.</summary>
    public void OnRotate(float yaw, float pitch)
    {
        if (MathF.Abs(yaw) > TinyTurn || MathF.Abs(pitch) > TinyTurn) burst.Forget();
    }

    void Rotate(CharacterActor actor)
    {
        var turn = sniperShake ? kick.Step(Time.Delta) : burst.Step(Time.Delta);
        AddPitch(turn.Y);
        if (turn.X != 0) actor.Turnaround(turn.X);
        if (!sniperShake)
        {
            Transform.LocalRotation = Maths.Euler(m_CurPitch, 0, m_VibrateZ);
            return;
        }
        var wanted = Maths.Euler(m_CurPitch + kick.PitchOffset, 0, m_VibrateZ);
        Transform.LocalRotation = Maths.Slerp(Transform.LocalRotation, wanted, FrameBlend.AtRate(KickFollowRate, Time.Delta));
    }

    void FadeRoll(CharacterActor actor)
    {
        var data = actor.playerController?.m_Weapon?.WeaponData.Gun;
        var sharePerFrame = data == null ? 1 : actor.IsAim ? data.ShockPower : data.IronSightShockPower;
        m_VibrateZ *= 1 - FrameBlend.Share(sharePerFrame, Time.Delta);
    }
}
