/*
 * Checks how CustomSettingData keeps the player's layout of the controls in DeviceStore and fills
 * gaps from the config. The constructor puts a config of two controls in place, so the tests know
 * the default values. One test changes a layout, saves it, restarts the game and loads it again.
 * The other stores broken text and looks at what is made of it.
 */
using System.Numerics;
using Tavrin.Config;
using Tavrin.Settings;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Game.Tests;

public class HudLayoutTests
{
    public HudLayoutTests() => SetConfig();

    [Fact]
    public void A_layout_survives_a_restart()
    {
        var data = CustomSettingData.Instance;
        data.LoadCurSolution();
        // Nothing is stored yet, so solution 1 is current and both controls come from the config,
        // at position zero.
        Assert.Equal((1, 2, Vector2.Zero), (data.curSolution, data.dicCurCustomSetInfo.Count, data.dicCurCustomSetInfo[eCustomSelectType.Jump].pos));
        data.SetRecScreenPos(eCustomSelectType.Jump, 1650, 210.5f);
        data.SetRecToggle(eCustomSelectType.Jump, true);
        data.KeepCustomSettingData(3);
        data.SaveSetData("Other", 3);
        // Splitting at the first "}," drops the first control's record and leaves the second, up
        // to the end of the array.
        Assert.Equal("""{"Id":11,"Scale":1.0,"Alpha":1.0,"PosX":1650.0,"PosY":210.5,"PosZ":0.0,"IsToggle":true,"SolutionIndex":1}]""",
            DeviceStore.GetString("CurCustomSetting3").Split("},", 2)[1]);
        // The choice of solution is stored apart from the layout. Without it the load after the
        // restart wouldn't pick number 3.
        DeviceStore.SetInt("CurSolution", 3);

        DeviceStore.Save();
        GameWorld.Restart();
        // The config is set again and the instance fetched anew, so that the values can only come
        // from the store.
        SetConfig();
        data = CustomSettingData.Instance;
        data.LoadCurSolution();
        var jump = data.dicCurCustomSetInfo[eCustomSelectType.Jump];
        Assert.Equal((3, new Vector2(1650, 210.5f), true), (data.curSolution, jump.pos, jump.isToggle));
    }

    /// <summary>What is damaged or missing comes from the config.</summary>
    [Theory]
    [InlineData("[{", 1.2)]
    [InlineData("{}", 1.2)]
    [InlineData("null", 1.2)]
    [InlineData("""[null,{"Id":11},{"Id":11,"PosZ":4}]""", 1.2)]
    [InlineData("""[{"Id":1,"Scale":2,"PosX":7}]""", 2)]
    public void Damaged_layouts_are_filled_anew(string stored, double scale)
    {
        // Id 1 is AttackRight, with scale 1.2 in the config, and Id 11 is Jump. Only the last case
        // has a usable Id 1, so only there does the stored scale of 2 win. Unreadable text, null
        // entries and a doubled Id 11 must still end in exactly two controls.
        DeviceStore.SetString("DefaultCustomSetting2", stored);
        var data = CustomSettingData.Instance;
        data.GetSetData(CustomSettingData.DefaultCustomSetting, 2);
        Assert.Equal(2, data.dicDefaultCustomSetInfo.Count);
        Assert.Equal(scale, data.dicDefaultCustomSetInfo[eCustomSelectType.AttackRight].scale, 0.0001);
        Assert.Equal(Vector3.Zero, data.dicDefaultCustomSetInfo[eCustomSelectType.Jump].transPos);
    }

    static void SetConfig()
    {
        // This has to come first: once the cache is replaced, GameSettings would find only the two
        // rows below.
        _ = GameSettings.Instance; // made from the whole config
        Configs.cache = """
            *SettingConfig_Custom^1^^0.5^1.2^2^0^0^0^0^0^0^0^
            *SettingConfig_Custom^11^^0.5^1^2^0^0^0^0^0^0^0^
            """;
    }
}
