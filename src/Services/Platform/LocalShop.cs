/*
 * Completes a purchase without payment: it writes an order id and a token into the caller's own
 * detail, then reports success.
 */
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Sells everything for nothing.</summary>
sealed class LocalShop(LocalPlatform platform) : IPurchaseClass
{
    public void onPurchase(PurchasedDetail detail, PurchaseCallbackAndroid callback)
    {
        if (platform.Fails)
        {
            LocalPlatform.Answer(() => callback.onPurchaseResult((int)PurchaseCode.PURCHASE_ERROR, "refused"));
            return;
        }
        // Both are set before the answer is queued, because the callback's token is read back from
        // detail on another thread.
        detail.PurchaseOrderId("local-" + detail.OrderId());
        detail.PurchaseToken(Guid.NewGuid().ToString("N"));
        LocalPlatform.Answer(() => callback.onPurchaseResult((int)PurchaseCode.PURCHASE_SUCCESS, detail.PurchaseToken()));
    }
}
