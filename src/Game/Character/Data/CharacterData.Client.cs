/*
 * Turns changes of a player's synced data into reactions on the client. onClientInit subscribes to
 * the equipment and replays what is already there, while onClientStart announces the voice team of
 * the local player. The methods with an underscore are run by the Synced fields that name them.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

public sealed partial class CharacterData
{
    Action? _useIndexChangeCB;

    public void AddUseIndexChangeCB(Action callback) => _useIndexChangeCB += callback;

    public void AddAvatarProjectChangeCB(Action<EDictionaryChange, int, int[]> callback) => avatartProjectDic.Changed += callback;

    public void AddAvatarItemChangeCB(Action<EDictionaryChange, int, List<ClothesItemData>> callback) => avatartProjectItemDic.Changed += callback;

    public override void onClientInit()
    {
        eqpItemData.Changed += Core.ItemNetComp.EqpItemData_Callback;

        // What he wore before this client saw him is no change, so it is told here.
        foreach (var (slot, record) in eqpItemData) Core.ItemNetComp.EqpItemData_Callback(EDictionaryChange.Add, slot, record);
    }

    public override void onClientStart()
    {
        if (!IsLocalPlayer || MatchRules.IsSolo) return;
        // The lobby's team goes first: with lobby "L1" and battle team "T2", "L1" is announced,
        // and "T2" only when the lobby id is null or empty.
        var fromLobby = !string.IsNullOrEmpty(LobbyTeamID);
        var voiceTeamId = fromLobby ? LobbyTeamID : TeamId;
        EventCenter.fire(Events.CLIENT_TEAM_ID_CHANGE_EVENT, "", voiceTeamId);
        Log.log(fromLobby ? "Voice uses the lobby's team" : "Voice uses the battle's team", voiceTeamId);
    }

    void _UpdateUseIndex(int old, int now) => _useIndexChangeCB?.Invoke();

    void _InRoomChange(bool old, bool now)
    {
        // Only the human at this client may switch its sound, not a bot or another player's copy.
        if (IsLocalPlayer && IsRealPlayer) AudioMgr.instance?.ChangeSnapshoot(now);
    }

    void _InPoisonAreaChange(bool old, bool now) => EventCenter.targetFire(this, Events.ON_POISON_STATE_CHANGED, now);
}
