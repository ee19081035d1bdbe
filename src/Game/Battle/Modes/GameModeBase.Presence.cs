using System.Collections;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Social;

namespace Tavrin.Battle;

// The others read who has left, and whose line is silent, long before the connection counts as lost.
public abstract partial class GameModeBase
{
    const int HasLeftText = 6058, LostLineText = 6059;
    const float LookSeconds = 0.5f, LongestSilence = 2;

    readonly HashSet<uint> silent = [], quitters = [];

    /// <summary>On the server: he does not come back by himself.</summary>
    public void TellThatHeHasLeft(CharacterNetCore player)
    {
        silent.Add(player.NetId);
        quitters.Add(player.NetId);
        TellOthers(player, HasLeftText);
    }

    protected bool HasLeft(CharacterNetCore player) => quitters.Contains(player.NetId);

    /// <summary>Whether a player is told of another's coming and going.</summary>
    protected virtual bool HearsOf(CharacterNetCore listener, CharacterNetCore other) => listener.CharData.TeamId == other.CharData.TeamId;

    static bool IsSilent(CharacterNetCore player) => player.PlayedBy is { } connection ? connection.Silence > LongestSilence : player.CharData is { hasConnectClient: true, isOffline: true };

    IEnumerator WatchLines()
    {
        while (true)
        {
            yield return Wait.Seconds(LookSeconds);
            foreach (var player in CharacterManager.Humans())
            {
                if (!IsSilent(player)) silent.Remove(player.NetId);
                else if (!player.CharDataOwner.CheckIsDie() && silent.Add(player.NetId)) TellOthers(player, LostLineText);
            }
        }
    }

    void TellOthers(CharacterNetCore player, int text)
    {
        // After the end everybody leaves.
        if (battleHasEnd) return;
        foreach (var listener in CharacterManager.Humans())
            if (listener != player && HearsOf(listener, player)) TargetRpc_TellOfPlayer(CharacterManager.ClientOf(listener.NetId), player.CharData.curName, text);
    }

    [TargetCall]
    void OnTargetRpc_TellOfPlayer(string name, int text) =>
        LuaHelper.CallShowFlowMsg(LanguageUtil.GetDescTextByKey(text).Replace("{0}", ChatText.Harmless(name), StringComparison.Ordinal));
}
