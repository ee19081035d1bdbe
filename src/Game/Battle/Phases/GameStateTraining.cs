/*
 * Runs training on the server and on clients. The server announces the battle's start after a
 * short delay, makes each added player alive, and has downed players rescue themselves. A client
 * puts its local player on the start point when the phase begins and again on
 * CLIENT_ON_START_GAME.
 */
using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Battle;

/// <summary>Training's only phase: whoever comes is alive at once, and nobody stays down.</summary>
public sealed class GameStateTraining : GameStateBase
{
    const int StartDelayMilliseconds = 1000;
    const float DownSeconds = 3;

    public override void onServerInit() => TimerManager.instance.Once(StartDelayMilliseconds, StartBattle, coverBefore: true);

    /// <summary>
    /// Clears by the same method that was scheduled, so a phase that ends within the first 1000 ms
    /// does not start a battle afterwards.
    /// </summary>
    public override void onServerClear() => TimerManager.instance.ClearTimer(StartBattle);

    public override void onServerAddListener()
    {
        EventCenter.register(Events.ON_PLAYER_FALL_DOWN, OnPlayerDowned);
        EventCenter.register(Events.ON_PLAYER_WEAK_TO_DIE, OnPlayerWeakToDie);
        EventCenter.register(Events.SERVER_ADD_PLAYER_FINISH, OnPlayerAdded);
    }

    public override void onServerRemoveListener()
    {
        EventCenter.unRegister(Events.ON_PLAYER_FALL_DOWN, OnPlayerDowned);
        EventCenter.unRegister(Events.ON_PLAYER_WEAK_TO_DIE, OnPlayerWeakToDie);
        EventCenter.unRegister(Events.SERVER_ADD_PLAYER_FINISH, OnPlayerAdded);
    }

    public override void onClientInit() => LocalPlayerStart.SetStartPos();

    public override void onClientAddListener() => EventCenter.register(Events.CLIENT_ON_START_GAME, OnLocalPlayerReady);

    public override void onClientRemoveListener() => EventCenter.unRegister(Events.CLIENT_ON_START_GAME, OnLocalPlayerReady);

    static void StartBattle() => EventCenter.fire(Events.SERVER_START_BATTLE);

    void OnPlayerAdded(uint netId) => CharacterManager.GetCharacterServer(netId)?.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);

    /// <summary>
    /// Waits 3 seconds, then takes the same way as a player who is weak to die, whose event rescues
    /// without a delay.
    /// </summary>
    void OnPlayerDowned(uint netId) => After(DownSeconds, () => OnPlayerWeakToDie(netId));

    /// <summary>
    /// The component is looked up only when this runs, after any delay, and a missing one is passed
    /// over.
    /// </summary>
    void OnPlayerWeakToDie(uint netID) => BattleHelper.GetNetWorkIdentityComp<SyncComp>(netID)?.Cmd_RescueBySelf();

    void OnLocalPlayerReady(bool isSoul) => LocalPlayerStart.SetStartPos();
}
