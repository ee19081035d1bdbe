using Tavrin.Engine;

namespace Tavrin.Config;

public sealed partial class ConfigsHelper
{
    /// <summary>The sounds of moving: landing, running, walking and crawling on four grounds, swimming, and the double jump.</summary>
    static readonly int[] MoveSounds = [.. Enumerable.Range(1, 17), 29];

    readonly Dictionary<int, SoundItemClass> _MoveItemDic = [];
    readonly Dictionary<int, string[]> _MeleeWeaponDic = [];
    readonly Dictionary<int, GrenadeSoundItemClass> _GrenadeSoundDic = [];

    /// <summary>A shot of a gun, or nothing.</summary>
    public string GetGunSoundPathById(int canID, bool canIsSlienceBoo) =>
        Configs.Weapon.TryGetValue(canID, out var gun) ? Pick(canIsSlienceBoo ? gun.FireSilencers : gun.FireSound) : "";

    /// <summary>A step of reloading a gun, or nothing.</summary>
    public string GetHandPathByIdAndType(int canID, HandGunType canType) => Configs.Weapon.TryGetValue(canID, out var gun)
        ? canType switch
        {
            HandGunType.OUT_CLIP => Pick(gun.ClipOutSound),
            HandGunType.IN_CLIP => Pick(gun.ClipInSound),
            HandGunType.PULL_PLUG => Pick(gun.BoltSound),
            HandGunType.SING_RELOAD => Pick(gun.LoadingSound),
            _ => "",
        }
        : "";

    /// <summary>The sound setting of a step of reloading a gun, or 0.</summary>
    public int GetHandSettingByIdAndType(int canID, HandGunType canType) => Configs.Weapon.TryGetValue(canID, out var gun)
        ? canType switch
        {
            HandGunType.OUT_CLIP => gun.ClipOutSoundID,
            HandGunType.IN_CLIP => gun.ClipInSoundID,
            HandGunType.PULL_PLUG => gun.BoltSoundID,
            HandGunType.SING_RELOAD => gun.LoadingSoundID,
            _ => 0,
        }
        : 0;

    /// <summary>A sound of moving by its setting, or null.</summary>
    public string? GetMoveSoundUrlById(int canId)
    {
        if (_MoveItemDic.TryGetValue(canId, out var sound)) return Pick(sound.m_SoundUrlArr);

        EngineLog.Error($"返回了空置，ID为{canId}");
        return null;
    }

    /// <summary>A swing of a melee weapon, or null.</summary>
    public string? GetMeleeWeaponSoundUrlByID(int canID) => _MeleeWeaponDic.TryGetValue(canID, out var sounds) ? Pick(sounds) : null;

    /// <summary>A sound of a throwable, or nothing.</summary>
    public string GetGrenadePathById(int canID, GrenadeSoundType canType) => GetGrenadeSounds(canID) is { } sounds
        ? canType switch
        {
            GrenadeSoundType.Fuze => Pick(sounds.fuzeSound),
            GrenadeSoundType.Throwing => Pick(sounds.throwingSound),
            GrenadeSoundType.Missile => Pick(sounds.MissileBounceSound),
            GrenadeSoundType.Blast => Pick(sounds.BlastSound),
            _ => "",
        }
        : "";

    /// <summary>The sound setting of a throwable; that of the fuse for an unknown kind of sound, 0 for an unknown throwable.</summary>
    public int GetGrenadeSettingById(int canID, GrenadeSoundType canType) => GetGrenadeSounds(canID) is { } sounds
        ? canType switch
        {
            GrenadeSoundType.Throwing => sounds.throwingSoundID,
            GrenadeSoundType.Missile => sounds.MissileBounceSoundID,
            GrenadeSoundType.Blast => sounds.BlastSoundID,
            _ => sounds.fuzeSoundID,
        }
        : 0;

    void InitSounds()
    {
        foreach (var id in MoveSounds)
        {
            if (Configs.AudioSetting.TryGetValue(id, out var row)) _MoveItemDic[id] = new() { m_Item = row, m_SoundUrlArr = row.SoundUrl };
        }

        foreach (var (id, weapon) in Configs.MeleeWeapon) _MeleeWeaponDic[id] = weapon.AttackSound;
    }

    GrenadeSoundItemClass? GetGrenadeSounds(int id)
    {
        if (_GrenadeSoundDic.TryGetValue(id, out var sounds)) return sounds;
        if (!Configs.Grenade.TryGetValue(id, out var row)) return null;

        return _GrenadeSoundDic[id] = new()
        {
            fuzeSound = row.FuzeSound,
            fuzeSoundID = row.FuzeSoundID,
            throwingSound = row.ThrowingSound,
            throwingSoundID = row.ThrowingSoundID,
            MissileBounceSound = row.MissileBounceSound,
            MissileBounceSoundID = row.MissileBounceSoundID,
            BlastSound = row.BlastSound,
            BlastSoundID = row.BlastSoundID,
        };
    }

    static string Pick(string[]? sounds) => sounds is { Length: > 0 } ? sounds[Randoms.Range(0, sounds.Length)] : "";
}
