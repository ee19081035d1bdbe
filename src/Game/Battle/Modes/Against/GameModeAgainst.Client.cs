using Tavrin.Content;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

public sealed partial class GameModeAgainst
{
    const string EndView = "ViewType.AgainstBattleEndView";
    const float SlowMotionScale = 0.6f;

    /// <summary>Of real time.</summary>
    const int SlowMotionMilliseconds = 2000;

    const int EndViewMilliseconds = 2000;

    public override void onClientInit()
    {
        base.onClientInit();
        teamDatas.Changed += static (_, teamId, team) => EventCenter.fire(Events.AGAINST_TEAM_KILL_UPDATE, teamId, team);
        playerDatas.Changed += static (change, netId, record) =>
            EventCenter.fire(change == EDictionaryChange.Remove ? Events.AGAINST_BATTLE_INFO_REMOVE : Events.AGAINST_BATTLE_INFO_UPDATE, netId, record);
    }

    public override void onClientStart() => EventCenter.fire(Events.SWITCH_PLAYERSNUM_SHOW, false);

    public override void onClientClear()
    {
        if (!clientHasSettle) return;
        TimerManager.instance.ClearTimer(ShowEndView);
        TimerManager.instance.ClearTimer(ShowResult);
        Time.Scale = 1;
    }

    protected override void clientDoSettle(bool isActiveQuit)
    {
        Time.Scale = SlowMotionScale;
        TimerManager.instance.Once((int)(SlowMotionMilliseconds * Time.Scale), ShowEndView);
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, CharacterManager.GetLocalCharacter()?.NetId ?? 0, AudioTriggerType.AGAINST_SETTLE);
    }

    static void ShowEndView()
    {
        EventCenter.fire(Events.CLIENT_BATTLE_OVER, EPlayMode.AgainstMode, canIsTriggerLuaBoo: true);
        LuaHelper.CallOpenView(EndView);
        Time.Scale = 1;
        TimerManager.instance.Once(EndViewMilliseconds, ShowResult);
    }

    static void ShowResult()
    {
        LuaHelper.CallCloseView(EndView);
        LuaHelper.showAgainstStateViewToSettle();
    }

    void onRemainTimeUpdate(int old, int now) => EventCenter.fire(Events.HUD_AGAINST_REAMINTIME_UPDATE, now);

    [TargetCall] void OnTargetRpc_showBattleSlide(EAgainstSliderType type) => EventCenter.fire(Events.HUD_AGAINST_SLIDER_UPDATE, type);
}
