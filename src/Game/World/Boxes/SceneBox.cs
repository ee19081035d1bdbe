using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A jar of treasure, or the dragon's chest. When it breaks its goods fly out, and can be taken a second later.</summary>
public sealed partial class SceneBox : NetWorkBehaviourBase, IDamageable
{
    BoxCollider boxCollider = null!;

    [Synced] public partial int curHp { get; set; }

    /// <summary>Its row in TreasurBox.</summary>
    [Synced] public partial int itemId { get; set; }

    public int ConfigId => itemId;
    public int MaxHealth => Row.BoxHP;
    public int CurrentHealth => curHp;
    public int BoxType => Row.BoxType;

    Configs.TreasurBoxItem Row => Configs.TreasurBox[itemId];

    public Transform GetTransform() => Transform;

    public override void onCommonInit() => boxCollider = Get<BoxCollider>()!;
}
