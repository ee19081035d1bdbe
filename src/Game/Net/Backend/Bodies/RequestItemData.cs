namespace Tavrin.Net;

/// <summary>Progress in one <see cref="ETaskCondition"/>; <see cref="Extra"/> names the item, where there is one.</summary>
public sealed class RequestItemData
{
    public int BehaviorID;
    public int Process;
    public string? Extra;
    public List<JudgeInfoData>? Judgement;
}
