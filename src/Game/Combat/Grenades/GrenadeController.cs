using System.Numerics;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>A kind of grenade: its row and, in a character's hand, its model.</summary>
public sealed class GrenadeController(int configId) : BaseController(configId)
{
    static readonly Vector3 inHand = new(-0.1f, 0.06f, 0);
    static readonly Vector3 inHandEuler = new(90, 0, 270);

    public Configs.GrenadeItem? GrenadeItem;
    public GrenadeType GrenadeType;
    /// <summary>Of the stack in the bag.</summary>
    public uint NetId;
    public Transform? transform;

    /// <summary>The seconds from pulling the pin until it can be thrown.</summary>
    public float ReadyDelayTime => (GrenadeItem?.ReadyDelayTime ?? 0) / 1000f;

    /// <summary>The seconds from pulling the pin until it goes off.</summary>
    public float BombDelayTime => (GrenadeItem?.GrenadeTiming ?? 0) / 1000f;

    public override void DataInit()
    {
        if (!Configs.Grenade.TryGetValue(ConfigId, out var row)) return;
        GrenadeItem = row;
        GrenadeType = (GrenadeType)row.WeaponType;
    }

    public override void RenderInit(SceneObject model) => transform = model.Transform;

    public void SetItemData(CharEqpItemBase record) => NetId = record.NetID;

    /// <summary>Shows the model in a hand.</summary>
    public void Equip(Transform? root)
    {
        if (!root.IsAlive() || !transform.IsAlive()) return;
        transform.SceneObject.ShowBelow(root, inHand, inHandEuler);
        transform.SceneObject.SetRenderVisible(true);
    }
}
