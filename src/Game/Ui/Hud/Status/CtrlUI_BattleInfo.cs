using System.Globalization;
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The battle's status (players, kills, device, countdowns) and the local player's feedback on hits and kills.</summary>
public sealed partial class CtrlUI_BattleInfo : CtrlUI_Base
{
    const string daojishiAnimUrl = BATTLE_EFFECT.Folder + "UIEffect/fx_daojishi.prefab";
    const float LowBattery = 0.2f;

    SceneObject PeopleInfoBox = null!, m_BatteryBox = null!, m_BatteryChargeImg = null!, m_WifiBox = null!, m_MoveNetBox = null!, remainReadyTime = null!, txtRemainReadyTime = null!;
    Text ResidueTxt = null!, OutTxt = null!, m_DelayTimeTxt = null!, m_TimeTxt = null!;
    Image m_BatteryRedSlider = null!, m_BatteryGreenSlider = null!;
    LocalizationText killsLabel = null!;
    SceneObject? readyCountDownAnimObj;
    SignalLevels m_NetworkSignalList;
    int shownPing = -1, shownMinute = -1;

    public override void onCreate()
    {
        base.onCreate();
        PeopleInfoBox = Find("PeopleInfoBox");
        ResidueTxt = Find<Text>("PeopleInfoBox/ResidueBox/ResidueTxt");
        OutTxt = Find<Text>("PeopleInfoBox/OutBox/OutTxt");
        killsLabel = Find<LocalizationText>("PeopleInfoBox/OutBox/Label");
        var device = Find("BatteryInfoBox");
        m_BatteryBox = device.Node("BatteryBox");
        m_BatteryChargeImg = device.Node("ChargeImg");
        m_BatteryRedSlider = device.Node<Image>("BatteryBox/Red");
        m_BatteryGreenSlider = device.Node<Image>("BatteryBox/Green");
        m_WifiBox = device.Node("WifiBox");
        m_MoveNetBox = device.Node("NetBox");
        m_DelayTimeTxt = device.Node<Text>("DelayTxt");
        m_TimeTxt = device.Node<Text>("TimeTxt");
        device.Node<Text>("labVersion").Value = "ver " + ClientConst.clientVersion;
        txtRemainReadyTime = Find("BattleReady/txtRemainReadyTime");
        txtRemainReadyTime.Active = false;
        remainReadyTime = Find("BattleReady/imgRemainReadyTime");
        remainReadyTime.Active = true;
        m_NetworkSignalList = SignalLevels.Read();
        _BattleEffectBoxTrs = Find("BattleEffectBox").Transform;
        BindHits();
    }

    public override void onStart()
    {
        base.onStart();
        var device = DriverMgr.Instance;
        _RefreshBatteryLevelAndStatus(device.GetBatteryLevel(), device.GetBatteryStatus());
        _RefreshNetworkStatus(device.GetNetworkStatus());
        _UpdateDelayTxt(0.01f, 0.26f);
        if (BattleHelper.GetNetManager<BattleManager>()?.CurGameMode is GameModeSurvival survival) ResidueTxt.Value = $"{survival.survivalCount}";
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.STATEVIEW_UPDATE_SURVIVIL, (alive, _) => ResidueTxt.Value = $"{alive}");
        Listen(Events.CLIENT_KILL_NUM_CHANGE, _RefreshOutNum);
        Listen(Events.CLIENT_BATTERY_LEVEL, _RefreshBatteryLevelAndStatus);
        Listen(Events.CLIENT_NETWORK_STATUS, _RefreshNetworkStatus);
        Listen(Events.BATTLE_DELAY_INFO, _UpdateDelayTxt);
        Listen(Events.SWITCH_PLAYERSNUM_SHOW, show => PeopleInfoBox.Active = show);
        Listen(Events.STATEVIEW_COUNTDOWN, PrebattleCountDown);
        Listen(Events.STATEVIEW_READY_COUNTDOWN, ReadyCountDown);
        Listen(Events.HUD_HIT_DAMAGE_TXT, ShowHitHint);
        Listen(Events.CLIENT_ON_LOCAL_PLAYER_DIED, () => hintList.ForEach(static hint => hint.Hide()));
        Listen(Events.FireDamage, AttackEdFeedback);
        Listen(Events.CLIENT_BATTLE_INFO_EFFECT, _AddBattleKillTypeInfo);
        Listen(Events.CLIENT_VICTORY, DropBanners);
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        hintList.Clear();
    }

    public override void onUpdate()
    {
        ShowClock();
        foreach (var hint in hintList) hint.OnUpdate(Time.Delta);
    }

    public override void onLocalPlayerCreated()
    {
        if (player is { } actor) _RefreshOutNum(actor.Core.CharDataOwner.KillNum);
    }

    public override void onWatchdPlayerChanged(uint netId)
    {
        base.onWatchdPlayerChanged(netId);
        if (CharacterManager.GetLocalCharacterSoul() is { } soul) _RefreshOutNum(soul.killNum);
    }

    void _RefreshOutNum(int kills)
    {
        OutTxt.Value = $"{kills}";
        killsLabel.Count = kills;
    }

    /// <param name="level">Negative when the device cannot tell.</param>
    void _RefreshBatteryLevelAndStatus(float level, int status)
    {
        var isLow = level is >= 0 and <= LowBattery;
        m_BatteryBox.Active = level >= 0;
        m_BatteryChargeImg.Active = (EBattery)status == EBattery.Charging;
        m_BatteryRedSlider.SceneObject.Active = isLow;
        m_BatteryGreenSlider.SceneObject.Active = !isLow;
        m_BatteryRedSlider.Fill = m_BatteryGreenSlider.Fill = level;
    }

    void _RefreshNetworkStatus(int status)
    {
        m_WifiBox.Active = (EReachability)status == EReachability.LocalNetwork;
        m_MoveNetBox.Active = (EReachability)status == EReachability.Carrier;
    }

    void _UpdateDelayTxt(float ping, float average)
    {
        var milliseconds = (int)MathF.Ceiling(ping);
        if (milliseconds != shownPing) m_DelayTimeTxt.Value = $"{milliseconds}ms";
        shownPing = milliseconds;
        // Child 0 is the dim ground of the three icons.
        var shown = m_NetworkSignalList.LevelOf(average) + 1;
        for (var icon = 1; icon <= 3; icon++) m_WifiBox.Child(icon).Active = m_MoveNetBox.Child(icon).Active = icon == shown;
    }

    void ShowClock()
    {
        var now = BattleClock.LocalTime;
        if (now.Minute != shownMinute) m_TimeTxt.Value = now.ToString("HH:mm", CultureInfo.InvariantCulture);
        shownMinute = now.Minute;
    }

    /// <summary><see cref="GameStateView"/> writes the seconds.</summary>
    void PrebattleCountDown(int seconds) => txtRemainReadyTime.Active = seconds > 0;

    void ReadyCountDown(int seconds)
    {
        PrebattleCountDown(seconds: 0);
        if (seconds < 0)
        {
            PoolHelper.RecylePrefabToPool(daojishiAnimUrl, readyCountDownAnimObj);
            readyCountDownAnimObj = null;
        }
        else if (readyCountDownAnimObj == null)
        {
            readyCountDownAnimObj = PoolHelper.LoadPrefabFromPool(daojishiAnimUrl, remainReadyTime.Transform);
            readyCountDownAnimObj?.Transform.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
            var word = LanguageUtil.GetCurLanguageEnumType() == LanguageEnumType.ZH_CN ? "zhandou_kaishi_txt" : "zhandou_go_txt";
            readyCountDownAnimObj?.Find("go/11")?.Get<Image>()?.ShowAsync(HudPictures.Battle(word), atNativeSize: true);
        }
    }
}
