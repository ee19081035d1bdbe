namespace Tavrin.Social;

/// <summary>What is to be bought. The platform reads it, and may write into it, while the game waits.</summary>
public sealed class PurchasedDetail
{
    public const string androidPkgName = "com.halvard.purchase.PurchasedDetail";

    string orderId = "", productId = "", productIdCN = "", purchaseToken = "", purchaseOrderId = "", purchaseValue = "", purcahseDescribe = "", extInfo = "";

    public string OrderId() => orderId;
    public void OrderId(string value) => orderId = value;

    public string ProductId() => productId;
    public void ProductId(string value) => productId = value;

    public string ProductIdCN() => productIdCN;
    public void ProductIdCN(string value) => productIdCN = value;

    public string PurchaseToken() => purchaseToken;
    public void PurchaseToken(string value) => purchaseToken = value;

    public string PurchaseOrderId() => purchaseOrderId;
    public void PurchaseOrderId(string value) => purchaseOrderId = value;

    public string PurchaseValue() => purchaseValue;
    public void PurchaseValue(string value) => purchaseValue = value;

    public string PurcahseDescribe() => purcahseDescribe;
    public void PurcahseDescribe(string value) => purcahseDescribe = value;

    public string ExtInfo() => extInfo;
    public void ExtInfo(string value) => extInfo = value;
}
