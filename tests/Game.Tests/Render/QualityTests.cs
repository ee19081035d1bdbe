/*
 * Checks how the graphics level is found, changed, stored and applied. MobileInfo rates the
 * device, TavrinQualitySettings turns that rating or the stored choice into a level, and the
 * results are read from the engine's Quality, CameraEffect and Screen. These are static, so a test
 * sets what it depends on before it calls Init or assigns a level. The constructor counts
 * CLIENT_QUALITY_CHANGE events, which shows when a change is announced and when it is not.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.Game.Tests;

public class QualityTests
{
    /// <summary>
    /// xUnit makes a new instance for each case, so the count starts at zero.
    /// </summary>
    int changes;

    public QualityTests() => EventCenter.register(Events.CLIENT_QUALITY_CHANGE, () => changes++);

    /// <summary>
    /// Level 2 needs more than 4 cores, a clock above 1950000 and memory above 3500; one value at
    /// its limit keeps the device at 1. Level 3 begins at 2400000 and 7500 inclusive, and a single
    /// step below either gives 2.
    /// </summary>
    [Theory]
    [InlineData(4, 3000000, 9000, 1)]
    [InlineData(5, 1950000, 9000, 1)]
    [InlineData(5, 1950001, 3500, 1)]
    [InlineData(5, 1950001, 3501, 2)]
    [InlineData(8, 2399999, 7500, 2)]
    [InlineData(8, 2400000, 7499, 2)]
    [InlineData(8, 2400000, 7500, 3)]
    public void Devices_have_levels(int cores, int clock, long memory, int level)
    {
        (MobileInfo.CpuProccessorCount, MobileInfo.CpuFreqAndroid, MobileInfo.TotalMemory) = (cores, clock, memory);
        Assert.Equal(level, MobileInfo.GetDeviceLevel());
    }

    [Fact]
    public void The_device_is_measured_where_that_is_possible()
    {
        var log = "";
        EngineLog.Written += (_, text, _) => log += text;
        MobileInfo.Init();
        // Without a platform class, clock and free memory stay at their largest values, and only
        // the cores are known.
        Assert.Equal((int.MaxValue, long.MaxValue, Device.Cores), (MobileInfo.CpuFreqAndroid, MobileInfo.FreeMemorySizeAndroid, MobileInfo.CpuProccessorCount));
        Assert.DoesNotContain(Device.UniqueId, log);

        PlatformClasses.Add("com.halvard.getcpufreqlib.DeviceInfo", new TwoClocks());
        MobileInfo.Init();
        // The fastest core counts: core 1 reports 2000000 and the others 0. With a single core
        // nothing but 0 is read, and the result is 11000.
        Assert.Equal((Device.Cores > 1 ? 2000000 : 11000, 5L), (MobileInfo.CpuFreqAndroid, MobileInfo.FreeMemorySizeAndroid));
    }

    /// <summary>The first start takes what suits the device; later ones what the player chose, if there is such a level.</summary>
    [Theory]
    [InlineData(null, QualityLevel.Fast)]
    [InlineData(5, QualityLevel.Fantastic)]
    [InlineData(6, QualityLevel.Fast)]
    [InlineData(-2, QualityLevel.Fast)]
    public void The_stored_level_comes_back(int? stored, QualityLevel expected)
    {
        if (stored is { } level) DeviceStore.SetInt("QuanlityLevel", level);
        TavrinQualitySettings.Init();
        // The second Init must neither alter the level nor announce it again, so the count stays
        // 1.
        TavrinQualitySettings.Init();
        Assert.Equal((expected, 1), (TavrinQualitySettings.CurrentLevel, changes));
        // Init leaves the player's own entry alone: a stored 6 is not used but remains 6, and a
        // missing one stays missing, which the default -9 reveals.
        Assert.Equal((1, stored ?? -9), (DeviceStore.GetInt("OriginalQuanlityLevel"), DeviceStore.GetInt("QuanlityLevel", -9)));
    }

    [Fact]
    public void A_strong_device_without_a_graphics_card_begins_in_a_level_that_it_draws_fluently()
    {
        (MobileInfo.CpuProccessorCount, MobileInfo.CpuFreqAndroid, MobileInfo.TotalMemory) = (8, 2400000, 7500);
        // The device rates as level 3 by these numbers, yet the first level follows what can be
        // drawn fluently.
        Quality.FluentLevel = (int)QualityLevel.Simple;
        TavrinQualitySettings.Init();
        Assert.Equal(QualityLevel.Simple, TavrinQualitySettings.CurrentLevel);
    }

    [Fact]
    public void The_poorer_the_effects_the_fewer_particles()
    {
        // Select runs only when the assertion enumerates it, so each level is set and its tier
        // read before the next one is set.
        var tiers = new[] { VFXQualityLevel.VeryHigh, VFXQualityLevel.High, VFXQualityLevel.Medium, VFXQualityLevel.Low }.Select(static level =>
        {
            TavrinQualitySettings.VFXQuality = level;
            return Quality.EffectsTier;
        });
        Assert.Equal([3, 2, 1, 1], tiers);
    }

    [Fact]
    public void Changing_a_setting_makes_a_level_of_ones_own()
    {
        TavrinQualitySettings.CurrentLevel = QualityLevel.Good;
        TavrinQualitySettings.ShadowQuality = ShadowQualityLevel.High;
        // Two events: one for Good, one for the step to Custom. Quality.Level stays at 3, the
        // level that the change started from.
        Assert.Equal((QualityLevel.Custom, 2, 3), (TavrinQualitySettings.CurrentLevel, changes, Quality.Level));
        Assert.Equal((EShadows.Hard, 50f, 1), (Quality.Shadows, Quality.ShadowDistance, Quality.TextureLimit));
        TavrinQualitySettings.TextureQuality = TextureQualityLevel.EighthRes;
        TavrinQualitySettings.TextureQuality = TextureQualityLevel.EighthRes;
        // Already at Custom, a further setting takes effect without another event.
        Assert.Equal((2, 3), (changes, Quality.TextureLimit));
        Assert.Equal("ShadowQuality|High|AntiAnliasingLevel|Low|TextureQuality|EighthRes|MaterialQuality|Medium|VFXQuality|Medium|", DeviceStore.GetString("CustomQualitySetting"));

        // There is no level 9: it is logged as an error and the current level stays.
        TavrinQualitySettings.CurrentLevel = (QualityLevel)9;
        Assert.Single(GameWorld.TakeErrors());
        Assert.Equal(QualityLevel.Custom, TavrinQualitySettings.CurrentLevel);

        DeviceStore.Save();
        GameWorld.Restart();
        TavrinQualitySettings.Init();
        Assert.Equal((QualityLevel.Custom, EShadows.Hard, 3), (TavrinQualitySettings.CurrentLevel, Quality.Shadows, Quality.TextureLimit));
    }

    [Fact]
    public void Stored_levels_are_read_as_far_as_they_can_be()
    {
        var values = new QualitySettingValues { VFXQuality = VFXQualityLevel.High, MaterialQuality = MaterialQualityLevel.VeryHigh };
        // A number is read as well as a name, so 4 becomes VeryHigh. The unreadable value leaves
        // VFXQuality at High, and the unknown key is skipped.
        values.Decode("ShadowQuality|4|VFXQuality|bad|Other|1|");
        Assert.Equal((ShadowQualityLevel.VeryHigh, VFXQualityLevel.High), (values.ShadowQuality, values.VFXQuality));
        // The values reach the engine without a call to TavrinQualitySettings; tier 2 is the one
        // that belongs to High.
        Assert.Equal((EShadows.Soft, EDepthTexture.Depth, 2), (Quality.Shadows, CameraEffect.DepthMode, Quality.EffectsTier));
    }

    [Fact]
    public void Each_part_of_a_stored_level_comes_back_as_it_was()
    {
        var own = new QualitySettingValues
        {
            ShadowQuality = ShadowQualityLevel.High,
            AntiAliasing = AntiAnliasingLevel.Medium,
            TextureQuality = TextureQualityLevel.EighthRes,
            MaterialQuality = MaterialQualityLevel.VeryHigh,
            VFXQuality = VFXQualityLevel.High,
        };
        var read = new QualitySettingValues();
        read.Decode(own.Encode());
        // These are two objects, so the comparison relies on equality by value.
        Assert.Equal(own, read);
    }

    /// <summary>A picture never becomes coarser than the eye can see.</summary>
    [Theory]
    [InlineData(96, 0, 1)]
    [InlineData(200, 2, 1)]
    [InlineData(400, 2, 0.652f)]
    [InlineData(400, 4, 0.815f)]
    public void Small_pixels_are_drawn_fewer(float dpi, int level, float scale)
    {
        // The expected scales follow from a target density divided by the screen's, at most 1. At
        // 400 dpi, 0.815 leaves 326 dots per inch on level 4 and 0.652 leaves 260.8 on level 2;
        // 200 dpi is below that already, so nothing is reduced.
        Screen.Dpi = dpi;
        TavrinQualitySettings.CurrentLevel = (QualityLevel)level;
        Assert.Equal(scale, Quality.ResolutionScale, 0.001f);
    }

    sealed class TwoClocks : IDeviceInfoClass
    {
        /// <summary>
        /// 5 &lt;&lt; 20 is 5242880 bytes, which MobileInfo gives as 5.
        /// </summary>
        public long getFreeMem() => 5 << 20;

        public int getMaxCpuFreq(int core) => core == 1 ? 2000000 : 0;
    }
}
