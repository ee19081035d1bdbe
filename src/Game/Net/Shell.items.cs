namespace Tavrin.Net;

// Shell: what the items report to the backend. Delete this file when the real members come.
public static partial class RequestDataManager
{
    public static void ReqReportCollect(uint netId, int itemId, int count) { }
    public static void ReqReportUseItem(uint netId, int itemId) { }
}
