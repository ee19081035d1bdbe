using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The box that a dead player leaves. His things lie unseen in its place, and it glows as the best of them would.</summary>
public sealed partial class ExpressBox : NetWorkBehaviourBase, ICanCheck
{
    const int NoGlow = -1;
    /// <summary>A body takes so long to fall. Only then the box pops up beside it.</summary>
    const float FallSeconds = 1.2f;
    const float GrowSeconds = 0.3f;

    /// <summary>The config id of the best goods that are left.</summary>
    [Synced(nameof(Display))] public partial int _id { get; set; } = NoGlow;

    /// <summary>The dead player.</summary>
    [Synced] public partial int throwID { get; set; } = Item.Nobody;

    [Synced] public partial string _name { get; set; } = "";

    /// <summary>It can be seen.</summary>
    [Synced(nameof(OnAppeared))] public partial bool HasAppeared { get; set; }

    /// <summary>From the box to its glow.</summary>
    public Vector3 effectOffset;

    /// <summary>Server: what is still inside.</summary>
    readonly List<Item> childItems = [];

    public Type ClientBehaviourType => typeof(ExpressBox);

    public int OwnerId => Item.Nobody;

    public int ThrowId => throwID;

    string ICanCheck.Name => _name;

    public float CheckDistace { get; set; } = GoodsBehaviour.BaseCheckDistace;

    public float CheckHigh { get; set; } = GoodsBehaviour.BaseCheckHigh;

    /// <summary>Client: the glow; null for common goods, and while it loads.</summary>
    public SceneObject? qualityEffectObj => Glow.Shown;

    PooledModel Glow => field ??= new PooledModel(Transform, glow => glow.Transform.LocalPosition = effectOffset);

    /// <summary>Server: takes a dead player's items, each with the record that he had of it.</summary>
    public void Create(uint playerId, string name, IReadOnlyList<(Item Item, CharItemBase Record)> itemDatas)
    {
        _name = name;
        throwID = (int)playerId;
        foreach (var (item, record) in itemDatas)
        {
            if (item.ItemId == EnergySwordManager.ENERGY_SWORD_CONFIGID)
            {
                RpcOnDropEnergySword(playerId);
                item.OnItemDrop<OnGroundGoodsBehaviour>(record, Transform.Position + EnergySwordManager.ENERGY_SWORD_OFFSET);
            }
            else
            {
                item.OnItemDropToBox(record, Transform);
            }
            childItems.Add(item);
            item.OnItemCollected += OnChildItemCollected;
        }
        UpdateMaxQualityEffect();
        After(FallSeconds, () => HasAppeared = true);
    }

    public override void onClientInit()
    {
        GoodsGridChecker.Of(SceneObject);
        Appear();
        EventCenter.fire(Events.CLIENT_ADD_ENTITY, EntityType.KilledBox, Identity, true);
    }

    public override void onClientClear()
    {
        Glow.Return();
        EventCenter.fire(Events.CLIENT_ADD_ENTITY, EntityType.KilledBox, Identity, false);
    }

    void OnChildItemCollected(Item item)
    {
        if (!childItems.Remove(item)) return;
        item.OnItemCollected -= OnChildItemCollected;
        UpdateMaxQualityEffect();
    }

    /// <summary>Of equals, the first.</summary>
    void UpdateMaxQualityEffect()
    {
        var best = (Id: NoGlow, Quality: 0);
        foreach (var item in childItems)
        {
            if (!Configs.BattleItemRefresh.TryGetValue(item.ItemId, out var row)) EngineLog.Info($"物品刷新表不存在ID:{item.ItemId}");
            else if (row.Quality > best.Quality) best = (row.Id, row.Quality);
        }
        _id = best.Id;
    }

    void Display(int old, int now)
    {
        Glow.Return();
        Glow.Url = OnGroundGoodsBehaviour.GetGlowUrl(now);
        if (HasAppeared) Glow.Show();
    }

    void OnAppeared(bool old, bool now) => Appear();

    void Appear()
    {
        if (!HasAppeared || Get<ClientModelDisplay>() != null) return;
        if (Add<ClientModelDisplay>().Display(BATTLE_RES_NAME.RES_EXPRESSBOXVIEW) is { } model)
        {
            model.Transform.LocalScale = Vector3.Zero;
            Tweens.Scale(model.Transform, Vector3.One, GrowSeconds).SetEase(EEase.OutBack);
        }
        Glow.Show();
    }

    [ClientCall]
    void OnRpcOnDropEnergySword(uint diedId) => EventCenter.fire(Events.ON_DROP_ENERGY_SWORD, diedId);
}
