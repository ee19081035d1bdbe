using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.View;

/// <summary>The kill-cam: shows a dying player who killed him. The server says for how long, and what follows.</summary>
public sealed partial class PlayerGazeManager : NetBehaviourSingleBase
{
    static int wholeTime = -1;

    readonly Dictionary<uint, CallBack?> gazeCallback = [];
    /// <summary>An entry outlasts its timer, so that a late skip still ends the client's camera.</summary>
    readonly Dictionary<uint, STimer> playerTimers = [];

    static PlayerGazeManager() => Statics.OnReset(() =>
    {
        wholeTime = -1;
        m_CamControl = null;
    });

    /// <summary>Milliseconds.</summary>
    public int GetWholeTime() => wholeTime > 0 ? wholeTime : wholeTime = GazeConfig.Read().WholeMilliseconds;

    /// <param name="connection">Null for a player who is offline: nothing is sent.</param>
    public void StartEnterGazeState(Connection? connection, uint killerId)
    {
        if (!ServerOff() && connection != null) TargetRpc_EnterGazeState(connection, killerId);
    }

    /// <summary>Calls back once: when the kill-cam's time is over, or when the player skips it.</summary>
    public void StartTimer(uint playerId, CallBack? callback) => StartTimer(playerId, GetWholeTime(), callback);

    /// <inheritdoc cref="StartTimer(uint, CallBack)"/>
    public void StartTimer(uint playerId, int delay, CallBack? callback)
    {
        gazeCallback[playerId] = callback;
        var timer = playerTimers[playerId] = STimer.AddTimer(delay);
        timer.OnComplete(() => RunCallback(playerId));
    }

    /// <summary>Ends a player's kill-cam now.</summary>
    public void ServerStopGaze(uint playerId)
    {
        if (CharacterManager.GetCharacterServer(playerId) is not { } player || !playerTimers.Remove(playerId, out var timer)) return;
        // The callback may hand his connection to a spectator's soul.
        var connection = player.PlayedBy;
        RunCallback(playerId);
        if (connection != null) TargetRpc_GazeComplete(connection);
        STimer.DeleteTimer(timer);
    }

    /// <summary>Shows the victim the panel that names his killer.</summary>
    /// <param name="rebirthSeconds">When he is back; 0 for never, and he may skip.</param>
    public void ServerPrepareOpenView(uint victimId, uint killerId, int weaponId, float rebirthSeconds = 0)
    {
        if (CharacterManager.GetCharacterServer(victimId)?.PlayedBy is not { } connection) return;
        TargetRpc_OpenGazeView(connection, killerId, weaponId, CharacterManager.GetCharacterServer(killerId)?.Buffer.roleSkillArr, rebirthSeconds);
    }

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_SKIP_GAZE, ServerStopGaze);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_SKIP_GAZE, ServerStopGaze);

    public override void onServerClear()
    {
        foreach (var timer in playerTimers.Values) STimer.DeleteTimer(timer);
        playerTimers.Clear();
        gazeCallback.Clear();
    }

    void RunCallback(uint playerId)
    {
        if (gazeCallback.Remove(playerId, out var callback)) callback?.Invoke();
    }
}
