/*
 * Passes small messages on: commands become server events or calls on his own data, and client
 * calls become local events or sounds. No state is kept here.
 */
using Tavrin.App;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

// What he says and answers, and the sounds around him.
public sealed partial class SyncComp
{
    void onClickAdvanceBattleSettle() => Cmd_confirmAdvanceSettle();

    [Command]
    void OnCmd_confirmAdvanceSettle() => EventCenter.fire(Events.SERVER_PLAYER_CONFIRM_ADVANCE_SETTLE, NetId);

    [Command]
    void OnCmd_ReceiveTeamMsgServer(string? canTeamId, byte[]? canInfo)
    {
        // The team must be his own, so nobody speaks to another team; a message without content is
        // dropped.
        if (canTeamId == Data.TeamId && canInfo != null) EventCenter.fire(Events.SERVER_RECEIVE_TEAM_MSG, Data.TeamId, canInfo, Core);
    }

    [Command]
    void OnCmdSkipGaze(int playerID)
    {
        // He can skip only his own gaze. The int and the uint are compared as long, so a negative
        // id matches nobody.
        if (playerID != NetId) return;
        Log.log($"收到跳过死亡凝视：：：{playerID}");
        EventCenter.fire(Events.SERVER_SKIP_GAZE, NetId);
    }

    [Command]
    void OnCmd_RemoveSeePlayerDic(uint canNetId) => OwnerData.RemovePlayerSeeDic(canNetId);

    [Command]
    void OnCmd_OnlyMeAudioTrigger() => Rpc_AudioTrigger(AudioTriggerType.ONLY_ME);

    [ClientCall]
    void OnRpc_AudioTrigger(AudioTriggerType canType) => EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, NetId, canType);

    [ClientCall]
    void OnRpc_PlaySound(uint canNetId, int canId) => CharacterManager.GetCharacterClient(canNetId)?.Actor.PlaySound(canId);
}
