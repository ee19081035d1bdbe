using Tavrin.Character;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>Ties the bag model to the HUD's life, and refills it for a watched player. It shows nothing.</summary>
public sealed class CtrlUI_BagInfo : CtrlUI_Base
{
    static BagModel Bag => BagModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        Bag.Test();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Bag.AddEventListener();
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        Bag.RemoveEventListener();
        Bag.ResetData();
    }

    /// <summary>A passive skill may have given him more room already.</summary>
    public override void onLocalPlayerCreated()
    {
        base.onLocalPlayerCreated();
        Bag._UpdateBagBear();
    }

    public override void onWatchdPlayerChanged(uint netId)
    {
        base.onWatchdPlayerChanged(netId);
        Bag.ResetData();
        if (CharacterManager.GetLocalCharacterSoul() is not { } soul) return;
        Bag.Fill(() =>
        {
            foreach (var record in soul.bagItemData) Bag.AddBagInfoByNetID(record.NetID);
            if (player is not { } actor) return;
            foreach (var (_, worn) in actor.Core.CharData.eqpItemData) Bag.AddEquipInfoByType(worn.EqpType);
        });
    }
}
