using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Items;

/// <summary>
/// An item of the battle. It is one object for as long as it exists: goods while it lies in the world, hidden and
/// parked while somebody carries it.
/// </summary>
public partial class Item : NetWorkBehaviourBase, ICanCheck
{
    /// <summary>Stands for a player or a parent where there is none.</summary>
    public const int Nobody = -1;

    /// <summary>The player who carries it.</summary>
    [Synced(nameof(OnOwnerChanged))] public partial int ownerId { get; set; } = Nobody;

    /// <summary>The last player who dropped it.</summary>
    [Synced] public partial int throwId { get; set; } = Nobody;

    [Synced(nameof(OnCreate))] public partial int ItemId { get; set; }

    /// <summary>The name of the <see cref="GoodsBehaviour"/> with which clients show it.</summary>
    [Synced(nameof(UpdateGoodsBehavior))] public partial string? GoodsBehaviorType { get; set; }

    /// <summary>The size of the stack. While it is carried, its record counts instead.</summary>
    [Synced(nameof(OnUpdateNeighbor))] public partial int Count { get; set; }

    /// <summary>The networked object that it hangs below.</summary>
    [Synced(nameof(UpdateParent))] public partial int Parent { get; set; } = Nobody;

    /// <summary>Follows from the id.</summary>
    public ItemType mType;

    /// <summary>When its last owner laid it down, by this side's clock.</summary>
    double freeSince = double.NegativeInfinity;

    public int ConfigId => ItemId;

    /// <summary>The config view of the item; null for the kinds that need none.</summary>
    public BaseController? CurrentCtr { get; private set; }

    public WeaponController? Weapon => CurrentCtr as WeaponController;

    public EquipController? Equip => CurrentCtr as EquipController;

    public GrenadeController? Grenade => CurrentCtr as GrenadeController;

    public SlotController? Slot => CurrentCtr as SlotController;

    public DrugController? Drug => CurrentCtr as DrugController;

    public virtual int OwnerId => ownerId;

    public virtual int ThrowId => throwId;

    public virtual float CheckDistace { get; set; } = GoodsBehaviour.BaseCheckDistace;

    public virtual float CheckHigh { get; set; } = GoodsBehaviour.BaseCheckHigh;

    string ICanCheck.Name => "";

    /// <summary>The item with a network id on this side, if it is a <typeparamref name="T"/>.</summary>
    public static T? Find<T>(uint netId) where T : Item => BattleHelper.GetNetWorkIdentityComp<T>(netId);

    void Init(ItemType type, int id)
    {
        mType = type;
        CurrentCtr = type switch
        {
            ItemType.Weapon => new WeaponController(id),
            ItemType.Equipment => new EquipController(id),
            ItemType.Drug => new DrugController(id),
            ItemType.Grenade => new GrenadeController(id),
            ItemType.WeaponSlot => new SlotController(id),
            _ => null,
        };
        CurrentCtr?.DataInit();
    }

    /// <summary>A skin keeps the controller object, which others may hold.</summary>
    void ReInit(int newId)
    {
        CurrentCtr?.SetId(newId);
        CurrentCtr?.DataInit();
    }
}
