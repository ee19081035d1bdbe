using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

// Reloads, grenades and swings, each heard when the animator enters its state.
public sealed partial class AudioMono
{
    const int BoltMilliseconds = 500, ChopMilliseconds = 60;
    const int FistsId = 10301001;

    /// <summary>Seconds between two swings, and what stands for them in any other action.</summary>
    const float m_MeleeAttackTime = 0.8f, m_FistTime = 0.35f;

    /// <summary>The part of a blow's clip in which the arm swings. A sound that falls due later waits for the next blow.</summary>
    const float SwingPart = 0.4f;

    static readonly int emptyState = Animator.Hash(AnimHelper.UPPER_LAYER_EMPTY);
    static readonly int normalReloadState = Animator.Hash(AnimHelper.UPPER_LAYER_NORMAL_RELOAD);
    static readonly int quickReloadState = Animator.Hash(AnimHelper.UPPER_LAYER_QUICK_RELOAD);
    static readonly int singleReloadState = Animator.Hash(AnimHelper.UPPER_LAYER_Reload_Single_Keep);
    static readonly int launcherReloadState = Animator.Hash(AnimHelper.UPPER_LAYER_Launcher_Reload);
    static readonly int boltState = Animator.Hash(AnimHelper.UPPER_LAYER_MANUAL_RELOAD);
    static readonly int fuseState = Animator.Hash(AnimHelper.UPPER_LAYER_BANDAGE_BOOM_ATTACK_1);
    static readonly int throwState = Animator.Hash(AnimHelper.UPPER_LAYER_BANDAGE_BOOM_ATTACK_2);
    static readonly int chargeState = Animator.Hash(ClientSubStateCharge.Charge);
    static readonly int releaseState = Animator.Hash(ClientSubStateCharge.Release);
    static readonly int chopState = Animator.Hash(AnimHelper.OVERRIDE_LAYER_MELEE_ATTACK03_01);

    static readonly int[] swingStates = Array.ConvertAll(
        [
            AnimHelper.ATTACK_LAYER_MELEE_ATTACK, AnimHelper.ATTACK_LAYER_SHAKEHEAD_ATTACK, AnimHelper.Head_Attack,
            AnimHelper.ATTACK_LAYER_FIST_ATTACK1, AnimHelper.ATTACK_LAYER_FIST_ATTACK2,
            AnimHelper.ATTACK_LAYER_FIST_ATTACK3, AnimHelper.ATTACK_LAYER_FIST_ATTACK4,
        ],
        static (string name) => Animator.Hash(name));

    /// <summary>The states that were handled last.</summary>
    int m_UpperLayerTagSave, overrideLayerState;

    /// <summary>A magazine is out, and goes in with the next state.</summary>
    bool m_OutClipBoo;
    bool isBoltDue;

    /// <summary>Seconds until the next swing, and between two.</summary>
    float m_MeleeTime, m_MeleeSaveTime;

    /// <summary>The hand may be empty by the time the throw is seen.</summary>
    int m_SaveGrenadeConfigID;

    Configs.WeaponItem? Gun => m_Actor.m_WeaponsManger?.GetActiveWeapon() is { } weapon ? Configs.Weapon.GetValueOrDefault(weapon.ConfigId) : null;

    /// <summary>A grenade is held and thrown in the states that it shares with bow and sword; they count as its own two.</summary>
    static int HashOf(StateInfo state, Animator animator)
    {
        if (animator.GetFloat(AnimHelper.chargeTypeHashId) != WeaponsManger.ThrowChargeType) return state.FullHash;
        return state.Is(chargeState) ? fuseState : state.Is(releaseState) ? throwState : state.FullHash;
    }

    static bool IsBlow(StateInfo state) => swingStates.AsSpan().ContainsAny(state.FullHash, state.ShortHash);

    void UpdateUpperLayer(int state)
    {
        if (state == m_UpperLayerTagSave) return;
        m_UpperLayerTagSave = state;
        if (m_OutClipBoo) PlayReloadStep(HandGunType.IN_CLIP);
        m_OutClipBoo = state == normalReloadState || state == quickReloadState;

        if (m_OutClipBoo) PlayReloadStep(HandGunType.OUT_CLIP);
        else if (state == singleReloadState) LoadOneRound();
        else if (state == launcherReloadState) PlayReloadStep(HandGunType.LAUNCHER_RELOAD);
        else if (state == boltState) ScheduleBolt();
        else if (state == fuseState) PlayGrenade(GrenadeSoundType.Fuze);
        else if (state == throwState) PlayGrenade(GrenadeSoundType.Throwing);
    }

    void LoadOneRound()
    {
        PlayReloadStep(HandGunType.SING_RELOAD);
        if (Gun is { SpecialReloadTime: > 0 } gun) TimerManager.instance.Once((int)(gun.SpecialReloadTime * 1000), AwaitNextRound, coverBefore: true);
    }

    /// <summary>Forgets the state, so that it counts as entered again.</summary>
    void AwaitNextRound()
    {
        if (m_UpperLayerTagSave == singleReloadState) m_UpperLayerTagSave = 0;
    }

    void ScheduleBolt()
    {
        isBoltDue = true;
        TimerManager.instance.Once(BoltMilliseconds, PlayBolt, coverBefore: true);
    }

    void PlayBolt()
    {
        isBoltDue = false;
        PlayReloadStep(HandGunType.PULL_PLUG);
    }

    void PlayReloadStep(HandGunType step)
    {
        if (Gun is not { } gun) return;
        var configs = ConfigsHelper.Instance;
        var sound = step == HandGunType.LAUNCHER_RELOAD ? AudioConst.MGL140Loading : configs.GetHandSettingByIdAndType(gun.Id, step);
        if (sound != 0) m_Actor.PlaySound(sound, configs.GetHandPathByIdAndType(gun.Id, step));
    }

    void PlayGrenade(GrenadeSoundType step)
    {
        var grenadeId = m_Actor.m_WeaponsManger?.ActiveGrenade?.ConfigId ?? m_SaveGrenadeConfigID;
        m_SaveGrenadeConfigID = step == GrenadeSoundType.Throwing ? 0 : grenadeId;
        var sound = ConfigsHelper.Instance.GetGrenadeSettingById(grenadeId, step);
        if (sound != 0) m_Actor.PlaySound(sound, ConfigsHelper.Instance.GetGrenadePathById(grenadeId, step));
    }

    void UpdateSwings(StateInfo state)
    {
        // Also between blows, or the rest of one countdown would make the next swing late, however long the pause.
        m_MeleeTime -= Time.Delta;
        if (state.FullHash == emptyState) return;
        var isSwinging = IsBlow(state);
        var seconds = isSwinging ? m_MeleeAttackTime : m_FistTime;
        if (seconds != m_MeleeSaveTime) m_MeleeTime = 0;
        m_MeleeSaveTime = seconds;
        if (!isSwinging || m_MeleeTime > 0 || state.NormalizedTime > SwingPart) return;
        var weaponId = m_Actor.m_WeaponsManger?.GetActiveWeapon()?.ConfigId ?? FistsId;
        if (!Configs.MeleeWeapon.TryGetValue(weaponId, out var weapon)) return;
        // Bare hands strike sooner again.
        m_MeleeTime = MathF.Min(seconds, weapon.FireRate);
        m_Actor.PlaySound(weapon.AttackSoundID, ConfigsHelper.Instance.GetMeleeWeaponSoundUrlByID(weaponId) ?? "");
    }

    void UpdateSwordChop(int state)
    {
        if (state == chopState && state != overrideLayerState) TimerManager.instance.Once(ChopMilliseconds, PlayChop);
        overrideLayerState = state;
    }

    void PlayChop()
    {
        if (m_Actor.IsAlive()) m_Actor.PlaySound(AudioConst.EnergySwordChopping);
    }
}
