using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>The fight of two teams. It begins with everybody held on his born point: 3, 2, 1, go.</summary>
public sealed partial class GameStateAgainstBattle : GameStateBase
{
    /// <summary>Seconds. The numbers that are seen (fx_daojishi.prefab) and heard (countdown.ogg) begin at three too.</summary>
    internal const int FirstCount = 3;

    /// <summary>Below 0 once the fight is on.</summary>
    [Synced(nameof(onRemainTimeChange))] public partial int remainTime { get; set; } = FirstCount + 1;

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_ADD_PLAYER_FINISH, onServerAddPlayer);

    public override void onServerStart()
    {
        EventCenter.fire(Events.SERVER_AGAINST_BATTLE_START);
        resetAllPlayer();
        StartRoutine(CountDown());
    }

    static void resetAllPlayer()
    {
        foreach (var player in CharacterManager.Players())
        {
            player.CharDataOwner.DisablePlayerMove();
            AgainstMapBornPointManager.Place(player, tellsClient: true, keepsView: true);
        }
    }

    static void resetPlayer(CharacterNetCore player) => AgainstMapBornPointManager.Place(player, tellsClient: true);

    static void Release(CharacterNetCore player)
    {
        player.CharDataOwner.EnablePlayerMove();
        player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
    }

    void onServerAddPlayer(uint netId)
    {
        // A person comes when his client has loaded the battle.
        if (CharacterManager.GetCharacterServer(netId) is not { CharData.IsRealPlayer: false } bot) return;
        resetPlayer(bot);

        // It has missed the moment at which all came alive.
        if (remainTime < 0) Release(bot);
    }

    IEnumerator CountDown()
    {
        while (--remainTime >= 0) yield return Wait.Seconds(1);
        CharacterManager.Players().ForEach(Release);
        Log.log("对抗模式，战局正式开始");
        EventCenter.fire(Events.SERVER_START_BATTLE);
    }

    void onRemainTimeChange(int old, int now)
    {
        EventCenter.fire(Events.STATEVIEW_READY_COUNTDOWN, Math.Max(now, -1));
        if (now < 0)
        {
            EventCenter.fire(Events.AGAINST_BATTLE_START);
            EventCenter.fire(Events.HUD_CANCLE_FIRE, true);
        }
        else if (now == FirstCount)
        {
            AudioMgr.instance?.PlayAudio(AudioConst.bettlecountdown);
            EventCenter.fire(Events.HUD_CANCLE_FIRE, false);
        }
    }
}
