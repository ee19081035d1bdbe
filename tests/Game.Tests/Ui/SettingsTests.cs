using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;
using Tavrin.Settings;
using Tavrin.Social;

namespace Tavrin.Game.Tests;

public class SettingsTests
{
    public SettingsTests() => Configs.cache = """
        *SettingConfig^23^1^^0.1|1.5|3^
        *SettingConfig^24^1^^0.1|1|3^
        *SettingConfig^25^1^^broken^
        *SettingConfig^26^1^^0.1|0.5|3^
        *SettingConfig^27^1^^0.1|0.25|3^
        *SettingConfig^28^1^^0.1|2|3^
        *BattleConfig^25^^6|4|3|2^
        *BattleConfig^28^^1.6^
        *BattleConfig^42^^0.6|2.5|1.2|3|0.3^
        *BattleConfig^54^^1.5|x|2^
        *SettingConfig_Other^202^^^^^^^^^^^1^^^^^^^
        """;

    [Fact]
    public void Scripts_push_settings()
    {
        using var lua = new ScriptState(static _ => null);
        LuaBinder.Bind(lua);
        var events = new List<string>();
        EventCenter.register(Events.MSG_WEAPON_BARRIER_STATE, isOn => events.Add($"barrier {isOn}"));
        var settings = GameSettings.Instance;
        GameWorld.TakeErrors();

        Push("{[102] = {value = true}, [108] = {value = 1}, [109] = {value = 0}, [501] = {value = 2}, [705] = {value = 0.37}, [201] = {value = 29.9}}");
        Assert.Equal((true, false, true), (settings.SwitchSetting.WeaponBarrierTip, settings.SwitchSetting.ShotGunPressFire, settings.SwitchSetting.SniperPressFire));
        Assert.Equal((30, 2f, 0), (Time.FrameCap, settings.SensitivitySetting.Global_Sens.Current, TalkRealTimeMgr.instance.MicrophoneVolume));

        // What a push leaves out stays as it was.
        Push("{[102] = {value = 0.999}, [705] = {isOpen = true}, [650] = {propId = 3001, value = 5.9}}");
        Assert.Equal((false, true), (settings.SwitchSetting.WeaponBarrierTip, settings.SwitchSetting.SniperPressFire));
        Assert.Equal((37, 5), (TalkRealTimeMgr.instance.MicrophoneVolume, settings.PickupSetting.m_AutoPickupDic[3001]));
        Assert.Equal(["barrier True", "barrier False"], events);

        settings.Dispose();
        Assert.Empty(settings.PickupSetting.m_AutoPickupDic);
        Push("{[651] = {propId = 3001, value = 2}}");
        Assert.Equal(2, settings.PickupSetting.m_AutoPickupDic[3001]);

        BattleAllSetting.SaveSetting(null);
        Assert.Contains("无设置表配置", Assert.Single(GameWorld.TakeErrors()));
        Assert.Throws<ScriptException>(() => Push("{[101] = 1}"));
        lua.Run("assert(GameSettings.Instance.PickupSetting and Sdk.Login and ScreenResizeHelper.GetUIScale() > 0)");

        void Push(string table) => lua.Run($"BattleAllSetting.SaveSetting({table})");
    }

    [Fact]
    public void The_window_is_as_its_row_says_and_then_as_it_was_left_before_the_scripts_run()
    {
        GameSettings.RestoreWindow();
        Assert.True(Screen.IsFull);
        Cache.SetFloat("Setting202", 0);
        GameSettings.RestoreWindow();
        Assert.False(Screen.IsFull);
    }

    [Fact]
    public void The_view_turns_by_situation_and_the_battle_by_its_constants()
    {
        var (sensitivity, battle) = (GameSettings.Instance.SensitivitySetting, GameSettings.Instance.BattleSetting);
        Assert.Contains("Sensitivity Setting config error!", Assert.Single(GameWorld.TakeErrors()));
        Assert.Equal([0.75f, 0.75f], [sensitivity.GetSensitivity(), sensitivity.GetFreeViewSensitivity()]);
        ScopeType[] scopes = [ScopeType.ScopeRed, ScopeType.Scope2x, ScopeType.Scope4x, ScopeType.Scope8x];
        Assert.Equal([0.75f, 0.375f, 0.1875f, 1.5f], scopes.Select(scope => sensitivity.GetSensitivity(isAiming: true, scope)));

        Assert.Equal((new Vector3(4, 3, 2), 6), (battle.GetMoveSpeed(eActorState.Stand), battle.GetRunSpeed(eActorState.Stand)));
        Assert.Equal((Vector3.Zero, 0), (battle.GetMoveSpeed(eActorState.Swimming), battle.GetRunSpeed(eActorState.Dead)));
        Assert.Equal([1.6f, 0.6f, 2.5f, 3, 1.5f], [battle.Camera_StandHeight, battle.ShoalWaterDepth, battle.GetWaterSpeed(false), battle.GetWaterSpeed(true), battle.SwimmingStepOffset]);
        // A text among the numbers, and a row that is too short.
        Assert.Equal([1.5f, 0, 2, 0], [battle.PullOutSword, battle.ChargeStartTime, battle.ChargeSustainTime, battle.RushSpeed]);
    }
}
