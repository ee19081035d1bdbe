namespace Tavrin.Net;

/// <summary>The bots of a battle, and their teams.</summary>
public sealed class MultiAIDataRsp
{
    public List<CharacterDataRsp>? AiDatas;
    public List<AITeamInfo>? AiTeamList;
}
