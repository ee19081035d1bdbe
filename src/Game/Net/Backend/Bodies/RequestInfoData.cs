namespace Tavrin.Net;

/// <summary>One player's progress in his tasks.</summary>
public sealed class RequestInfoData
{
    public string? UID;
    public List<RequestItemData>? ReportList;
}
