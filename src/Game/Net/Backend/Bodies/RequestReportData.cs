namespace Tavrin.Net;

/// <summary>The players' progress in their tasks since the last report.</summary>
public sealed class RequestReportData
{
    public List<JudgeInfoData>? CommonJudge;
    public List<RequestInfoData>? InfoList;
}
