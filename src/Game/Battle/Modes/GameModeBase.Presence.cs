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
    const int HasLeftText = 6058, LostLineText = 6059, IsBackText = 6068;
    const float LookSeconds = 0.5f;

    /// <summary>Those of whom it has been told that they are silent or have left, until they are back.</summary>
    readonly HashSet<uint> silent = [];

    /// <summary>On the server: he is not awaited any more.</summary>
    public void TellThatHeHasLeft(CharacterNetCore player)
    {
        player.CharData.Presence = EPresence.Left;
        silent.Add(player.NetId);
        TellOthers(player, HasLeftText);
    }

    /// <summary>Whether a player is told of another's coming and going.</summary>
    protected virtual bool HearsOf(CharacterNetCore listener, CharacterNetCore other) => listener.CharData.TeamId == other.CharData.TeamId;

    protected static bool IsSilent(CharacterNetCore player) => player.PlayedBy is { } connection ? connection.IsSilent : player.CharData.Presence == EPresence.LineLost;

    IEnumerator WatchLines()
    {
        while (true)
        {
            yield return Wait.Seconds(LookSeconds);
            foreach (var player in CharacterManager.Humans())
            {
                // Whoever has left may still be connected until he has seen his result.
                if (player.CharData.Presence is not (EPresence.Plays or EPresence.LineLost) || player.CharDataOwner.CheckIsDie()) continue;
                var isSilent = IsSilent(player);
                if (isSilent ? silent.Add(player.NetId) : silent.Remove(player.NetId)) TellOthers(player, isSilent ? LostLineText : IsBackText);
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
