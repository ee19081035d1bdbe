/*
 * Keeps the level in force together with Current, a working copy of its values, and hands them to
 * the engine. Init chooses the first level from the store or the device. After that the level
 * setter swaps the whole set, while the setters of single values go through Change, which stores
 * the set as text and moves to Custom. Both ways into a new level end in UpdateQualityLevel, which
 * applies the values, scales the resolution and tells the listeners.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The quality level that is in force. The player picks one, or changes single settings and so makes his own.</summary>
public static class TavrinQualitySettings
{
    public const string PREF_KEY_LEVEL = "QuanlityLevel";
    public const string PREF_ORIGINAL_KEY_LEVEL = "OriginalQuanlityLevel";
    public const string PREF_KEY_CUSTOM = "CustomQualitySetting";

    /// <summary>
    /// Each engine number equals its level's own, and ApplyResolutionScaling picks its cap by it:
    /// Fast is 1, so at most 0.7.
    /// </summary>
    static readonly Dictionary<QualityLevel, QualitySettingValues> levels = new()
    {
        [QualityLevel.Fastest] = New(0, ShadowQualityLevel.Disabled, AntiAnliasingLevel.Disabled, TextureQualityLevel.EighthRes, MaterialQualityLevel.Low, VFXQualityLevel.Low),
        [QualityLevel.Fast] = New(1, ShadowQualityLevel.Disabled, AntiAnliasingLevel.Disabled, TextureQualityLevel.QuarterRes, MaterialQualityLevel.Low, VFXQualityLevel.Low),
        [QualityLevel.Simple] = New(2, ShadowQualityLevel.Low, AntiAnliasingLevel.Disabled, TextureQualityLevel.HalfRes, MaterialQualityLevel.Low, VFXQualityLevel.Low),
        [QualityLevel.Good] = New(3, ShadowQualityLevel.Medium, AntiAnliasingLevel.Low, TextureQualityLevel.HalfRes, MaterialQualityLevel.Medium, VFXQualityLevel.Medium),
        [QualityLevel.Beautiful] = New(4, ShadowQualityLevel.High, AntiAnliasingLevel.Medium, TextureQualityLevel.FullRes, MaterialQualityLevel.High, VFXQualityLevel.High),
        [QualityLevel.Fantastic] = New(5, ShadowQualityLevel.VeryHigh, AntiAnliasingLevel.High, TextureQualityLevel.FullRes, MaterialQualityLevel.VeryHigh, VFXQualityLevel.VeryHigh),
    };

    /// <summary>
    /// A struct, so taking a preset copies it, and changing single values here leaves the table
    /// untouched.
    /// </summary>
    static QualitySettingValues Current;
    static QualityLevel currentLevel;
    static bool initialized;

    static TavrinQualitySettings() => Statics.OnReset(() => (Current, currentLevel, initialized) = (default, default, false));

    /// <summary>A level that there isn't is refused.</summary>
    public static QualityLevel CurrentLevel
    {
        get => currentLevel;
        set
        {
            // Choosing the level in force again neither stores, applies nor fires anything.
            if (value == currentLevel) return;
            if (!Exists(value))
            {
                Log.logError($"There is no quality level {value}.");
                return;
            }
            // Set before the update, so whoever hears the event already reads the new level.
            currentLevel = value;
            DeviceStore.SetInt(PREF_KEY_LEVEL, (int)value);
            UpdateQualityLevel(value);
        }
    }

    public static ShadowQualityLevel ShadowQuality
    {
        get => Current.ShadowQuality;
        set => Change(ref Current.ShadowQuality, value, static () => Current.ApplyShadowQuality());
    }

    public static AntiAnliasingLevel AntiAliasing
    {
        get => Current.AntiAliasing;
        set => Change(ref Current.AntiAliasing, value, static () => Current.ApplyAntiAnliasing());
    }

    public static TextureQualityLevel TextureQuality
    {
        get => Current.TextureQuality;
        set => Change(ref Current.TextureQuality, value, static () => Current.ApplyTextureQuality());
    }

    public static MaterialQualityLevel MaterialQuality
    {
        get => Current.MaterialQuality;
        set => Change(ref Current.MaterialQuality, value, static () => Current.ApplyMaterialQuality());
    }

    public static VFXQualityLevel VFXQuality
    {
        get => Current.VFXQuality;
        set => Change(ref Current.VFXQuality, value, static () => Current.ApplyVFXQuality());
    }

    /// <summary>Applies the stored level, or the one that suits the device. Only the first call works.</summary>
    public static void Init()
    {
        if (initialized) return;
        initialized = true;
        var suiting = MobileInfo.GetDeviceLevel() switch
        {
            1 => QualityLevel.Fast,
            3 => QualityLevel.Beautiful,
            _ => QualityLevel.Good,
        };
        // Caps the suggestion only, not a stored choice: with a FluentLevel of 2, a middling
        // device gets Simple instead of Good.
        if ((int)suiting > Quality.FluentLevel) suiting = (QualityLevel)Quality.FluentLevel;
        DeviceStore.SetInt(PREF_ORIGINAL_KEY_LEVEL, (int)suiting);
        var stored = (QualityLevel)DeviceStore.GetInt(PREF_KEY_LEVEL, (int)suiting);
        // A stored number outside -1 to 5 gives way to the suggestion. The result isn't written
        // back, so the suggestion doesn't become the player's choice.
        currentLevel = Exists(stored) ? stored : suiting;
        UpdateQualityLevel(currentLevel);
    }

    /// <summary>The scripts call it; it changes nothing.</summary>
    public static int ChangeQualityLevel(int level) => level;

    static bool Exists(QualityLevel level) => level is >= QualityLevel.Custom and <= QualityLevel.Fantastic;

    static void UpdateQualityLevel(QualityLevel level)
    {
        if (level == QualityLevel.Custom)
        {
            LoadCustom();
        }
        else
        {
            Current = levels[level];
            Current.Apply();
        }
        // Apply leaves the resolution scale alone, so it is set here for presets and Custom alike.
        Current.ApplyResolutionScaling();
        EventCenter.fire(Events.CLIENT_QUALITY_CHANGE);
    }

    static void LoadCustom()
    {
        // The stored text lacks the engine's profile, so it is fixed at 3, even when the player
        // comes from Beautiful with 4. Values that Decode can't read keep what Current held
        // before, and Decode applies the set itself.
        Current.EngineQualityLevel = 3;
        Current.Decode(DeviceStore.GetString(PREF_KEY_CUSTOM));
    }

    static void SaveCustom() => DeviceStore.SetString(PREF_KEY_CUSTOM, Current.Encode());

    /// <summary>Changes one setting and makes the level the player's own. Coming from another level, all of it is applied.</summary>
    static void Change<T>(ref T setting, T value, Action apply) where T : struct, Enum
    {
        // The order matters. The value goes into Current first, because apply reads it from there.
        // Saving comes before the switch to Custom, because that switch loads the stored text back
        // and would otherwise bring in the older set. If the level is Custom already, the setter
        // returns at once, and apply alone makes the change visible.
        if (EqualityComparer<T>.Default.Equals(setting, value)) return;
        setting = value;
        apply();
        SaveCustom();
        CurrentLevel = QualityLevel.Custom;
    }

    static QualitySettingValues New(
        int engine, ShadowQualityLevel shadows, AntiAnliasingLevel samples, TextureQualityLevel textures, MaterialQualityLevel materials, VFXQualityLevel effects) => new()
        {
            EngineQualityLevel = engine,
            ShadowQuality = shadows,
            AntiAliasing = samples,
            TextureQuality = textures,
            MaterialQuality = materials,
            VFXQuality = effects,
        };
}
