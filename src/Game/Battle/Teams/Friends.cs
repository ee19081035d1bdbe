using Tavrin.Character;

namespace Tavrin.Battle;

/// <summary>The people on this client's side in Team battle. Each has a number and its colour; bots have neither.</summary>
public static class Friends
{
    /// <summary>From 1; 0 for a bot or an enemy, and in other modes, whose team panel numbers everybody.</summary>
    public static int NumberOf(uint netId) => Uniform.IsWorn ? CharacterManager.GetLocalTeamModel()?.GetTeamMemberData(netId)?.PersonNumber ?? 0 : 0;
}
