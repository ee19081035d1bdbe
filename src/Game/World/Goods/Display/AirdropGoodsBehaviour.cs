using Tavrin.Items;
using Tavrin.Social;

namespace Tavrin.World;

/// <summary>Goods inside an airdrop. They show nothing, are reached from further away, and fall with their crate.</summary>
public sealed class AirdropGoodsBehaviour : GoodsBehaviour
{
    public const float ReachMetres = 3;
    public const float ReachHeightMetres = 4;

    protected override void OnInit()
    {
        if (Get<ICanCheck>() is { } goods)
        {
            goods.CheckDistace = ReachMetres;
            goods.CheckHigh = ReachHeightMetres;
        }
        GoodsGridChecker.Of(SceneObject).CheckMove = true;
        Get<Item>()?.ClientPicked += ReportPicked;
    }

    /// <summary>Taken out and dropped, they are goods like any others.</summary>
    protected override void OnRemoved()
    {
        if (Get<GoodsGridChecker>() is { } checker) checker.CheckMove = false;
        if (Get<ICanCheck>() is not { } goods) return;
        goods.CheckDistace = BaseCheckDistace;
        goods.CheckHigh = BaseCheckHigh;
    }

    /// <summary>Everybody near hears of it; only the one who took them reports.</summary>
    void ReportPicked()
    {
        if (Get<Item>() is not { } item) return;
        item.ClientPicked -= ReportPicked;
        if (item.IsHeldByLocalPlayer) MatchReport.Send(eDotEvent.PickedAirdropGoods, ("position", Transform.Position), ("goodsId", Id));
    }
}
