using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.Character;

// What the clients see and hear of a shot.
public sealed partial class SyncComp
{
    const int SilencerId = 20101005;

    /// <summary>The first shot of a burst is a little louder.</summary>
    const float FirstShotVolume = 1.15f;

    /// <summary>On a client that sees him.</summary>
    public double LastShotTime { get; private set; } = double.NegativeInfinity;

    static void PlayGunFireSound(CharacterActor shooter, int canFireCount)
    {
        if (shooter.m_WeaponsManger is not { } weapons || weapons.GetActiveWeapon() is not { } gun) return;
        if (!Configs.Weapon.TryGetValue(gun.ConfigId, out var row)) return;
        var isSilenced = weapons.m_ItemParts.GetWeaponSlot(WeaponPartType.Muzzle, gun.NetId)?.ConfigId == SilencerId;
        shooter.audioPlayCacheCom?.PlayAudio(
            isSilenced ? row.FireSilencersID : row.FireSoundID,
            shooter.SoundTrack,
            ConfigsHelper.Instance.GetGunSoundPathById(gun.ConfigId, isSilenced),
            shooter.Transform,
            rate: canFireCount == 1 ? FirstShotVolume : 1);
    }

    static void ShowBulletHole(Vector3 point, Vector3 normal, NetworkIdentity? parent) => BattleResManager.SpawnBulletHole(point, normal, parent?.Transform);

    static void ShowSplinters(Vector3 point, Vector3 normal) => BattleResManager.PlayEffefctHitWallFx(point, Quaternion.Identity, normal);

    /// <summary>His client shows his shots as he fires: over a slow line he would hear his own gun late. The others, and a host, hear of them from the server.</summary>
    bool ShowsOwnShots => !IsServer && HasAuthority;

    /// <summary>He has fired.</summary>
    public void TellShot(int canFireCount)
    {
        if (ShowsOwnShots) ShowShot(NetId, canFireCount);
        Cmd_FireEffect(canFireCount);
    }

    [ClientCall]
    void OnRpc_OnFire(uint canNetId, int canFireCount)
    {
        if (!ShowsOwnShots) ShowShot(canNetId, canFireCount);
    }

    /// <summary>He has shot with a bow or a launcher. The others hear it from the server.</summary>
    public void HearOwnLaunch(int sound)
    {
        if (ShowsOwnShots) Core.Actor.PlaySound(sound);
    }

    [ClientCall]
    void OnRpc_Launch(int sound)
    {
        if (!ShowsOwnShots) Core.Actor.PlaySound(sound);
    }

    void ShowShot(uint canNetId, int canFireCount)
    {
        if (CharacterManager.GetCharacterClient(canNetId) is { Actor.m_WeaponsManger: { } weapons } shooter)
        {
            shooter.SyncNetComp.LastShotTime = Time.Now;
            EventCenter.fire(Events.SHOT_FIRED, canNetId);
            weapons.GetActiveWeapon()?.PlayMuzzEffect(weapons.m_ItemParts.Magnification);
            PlayGunFireSound(shooter.Actor, canFireCount);
            if (shooter.IsLocalPlayer) Core.Actor.m_WeaponsManger?.OnPlayShellHandler(false);
        }
        Surroundings.CheckFireAudio(canNetId);
    }

    [ClientCall]
    void OnRpc_PlayBulletVFX(Vector3 hitPoint) => Core.Actor.m_WeaponsManger?.OnPlayBulletHandler(hitPoint);

    [ClientCall]
    void OnRpc_HitWall(Vector3 point, Vector3 normal, NetworkIdentity? parentIdentity)
    {
        ShowBulletHole(point, normal, parentIdentity);
        ShowSplinters(point, normal);
        ImpactSounds.PlayOnSurface(point, normal);
    }

    [ClientCall]
    void OnRpc_SpawnBulletHole(Vector3 point, Vector3 normal, NetworkIdentity? parent)
    {
        ShowBulletHole(point, normal, parent);
        ImpactSounds.PlayOnSurface(point, normal);
    }

    [ClientCall]
    void OnRpc_HitWater(Vector3 point)
    {
        BattleResManager.PlayEffectHitWaterFx(point, Quaternion.Identity);
        ImpactSounds.Play(AudioConst.HitTheWater, point);
    }

    [ClientCall]
    void OnRpc_HitShield(Vector3 point, Vector3 normal) => ShowSplinters(point, normal);
}
