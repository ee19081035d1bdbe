using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Network;
using Tavrin.Settings;

namespace Tavrin.Items;

// The client: a node on the model for each equipment slot, and news for the bag model.
public sealed partial class ItemSyncComp
{
    const int NotPickedUpForAWhileText = 310;

    /// <summary>Null until the first render.</summary>
    Dictionary<CharEqpItemType, CharEqpNodeBase>? eqpNodeDict;
    int itemModelLoadCount;

    /// <summary>Client: the equipment has been put on the model.</summary>
    public bool hasInitEqp => eqpNodeDict != null;

    /// <summary>Client: every weapon and scope of the first render has its model.</summary>
    public bool itemModelLoadOver { get; private set; }

    public override void onClientInit()
    {
        base.onClientInit();
        ThrewItemList.Changed += OnThrewListChanged;
    }

    public override void onClientClear()
    {
        base.onClientClear();
        destoryAllEqpNode();
        ThrewItemList.Changed -= OnThrewListChanged;
    }

    /// <summary>Shows all that is worn, once the character's model stands. Changes before that were passed over.</summary>
    public void FirstRenderPlayerEquip()
    {
        destoryAllEqpNode();
        eqpNodeDict = [];
        itemModelLoadCount = 0;
        // After a reconnect the model still holds the bag as it was when the line broke.
        if (IsLocalPlayer) BagModel.Instance.ForgetCarried();
        foreach (var (slot, _) in Data.eqpItemData)
        {
            creatEqpNode(slot);
            if (BattleHelper.IsModelType(slot)) itemModelLoadCount++;
        }
        var hasModels = itemModelLoadCount > 0;
        // In the order of the slots, so that a gun is there before its parts.
        var slots = eqpNodeDict.Keys.Order().ToArray();
        foreach (var slot in slots) eqpNodeDict[slot].OnEqpAdd(Data.eqpItemData[slot]);
        if (!hasModels) FinishModelLoads();
        if (!IsLocalPlayer) return;
        BagModel.Instance.Fill(() =>
        {
            foreach (var slot in slots) BagModel.Instance.AddEquipInfoByType(slot);
            foreach (var entry in Bag) BagModel.Instance.AddBagInfoByNetID(entry.NetID);
        });
    }

    /// <summary>The node of a slot; null for one that was never filled.</summary>
    public CharEqpNodeBase? GetEqpNode(CharEqpItemType type) => eqpNodeDict?.GetValueOrDefault(type);

    /// <summary>Listens to the player's equipment.</summary>
    public void EqpItemData_Callback(EDictionaryChange op, CharEqpItemType key, CharEqpItemBase record)
    {
        if (eqpNodeDict == null) return;
        var isOnScreens = IsLocalPlayer || (key is CharEqpItemType.Helmet or CharEqpItemType.Armor && Data.isBeWatchByLocal);
        var bag = isOnScreens ? BagModel.Instance : null;
        switch (op)
        {
            case EDictionaryChange.Add:
                (GetEqpNode(key) ?? creatEqpNode(key))?.OnEqpAdd(record);
                bag?.AddEquipInfoByType(key);
                break;
            case EDictionaryChange.Set:
                (GetEqpNode(key) ?? creatEqpNode(key))?.OnEqpChange(record);
                bag?.ChangeEquipInfoByType(key);
                break;
            case EDictionaryChange.Remove when GetEqpNode(key) is { } node:
                node.OnRemove(record);
                // The bag keeps no record of the grenade in hand.
                if (key != CharEqpItemType.Grenade) bag?.RemoveEquipInfoByTpye(key);
                break;
            case EDictionaryChange.Clear:
                foreach (var each in eqpNodeDict.Values) each.OnRemove(null);
                if (IsLocalPlayer) BagModel.Instance.ClearAllEquipInfo();
                break;
        }
    }

    /// <summary>Listens to the local player's bag.</summary>
    public void BagItemData_Callback(EListChange op, int index, CharItemBase? old, CharItemBase? now)
    {
        if (IsLocalPlayer) BagModel.Instance.Follow(op, old, now);
    }

    /// <summary>A gun or a scope has got its model.</summary>
    public void OnItemLoadOver()
    {
        if (!itemModelLoadOver && --itemModelLoadCount < 1) FinishModelLoads();
    }

    /// <summary>The character fades, and his bush with him.</summary>
    public void CallNodeCharacterAlphaChange(float alpha) => GetEqpNode(CharEqpItemType.Special)?.OnChangeAlpha(alpha);

    void destoryAllEqpNode()
    {
        if (eqpNodeDict == null) return;
        foreach (var node in eqpNodeDict.Values) node.OnDestory();
        eqpNodeDict = null;
    }

    /// <summary>By the key, not by the record's own slot: a record that moves twice in a tick arrives with its last one.</summary>
    CharEqpNodeBase? creatEqpNode(CharEqpItemType slot)
    {
        if (eqpNodeDict == null || eqpNodeDict.ContainsKey(slot)) return null;
        var node = slot switch
        {
            CharEqpItemType.Helmet or CharEqpItemType.Armor or CharEqpItemType.Bag => new CharEqpNodeArmor(),
            CharEqpItemType.Special => new CharEqpNodeGuanmu(),
            CharEqpItemType.Grenade => new CharEqpNodeGrenade(),
            CharEqpItemType.MeleeWeapon or CharEqpItemType.WeaponAssist
                or CharEqpItemType.WeaponMain1 or CharEqpItemType.WeaponMain2 => new CharEqpNodeGun(),
            > CharEqpItemType.WeaponAssist and <= CharEqpItemType.WeaponMain2_Unique => new CharEqpNodeSlot(),
            _ => new CharEqpNodeBase(),
        };
        node.EqpType = slot;
        node.CharCore = Core;
        node.OnCreate();
        return eqpNodeDict[slot] = node;
    }

    void FinishModelLoads()
    {
        itemModelLoadOver = true;
        Core.Actor.SetItemModelLoadOver(true);
    }

    /// <summary>Only what he has dropped himself is worth a word, not what dying took, and only where it stays and would be picked up by itself.</summary>
    void OnThrewListChanged(EListChange op, int index, int old, int now)
    {
        var isPickedUpByItself = GameSettings.Instance.PickupSetting.AutoPickupOn && MatchRules.IsSurvival;
        if (op == EListChange.Add && IsLocalPlayer && Data.currentHealth > 0 && isPickedUpByItself && !HasMadeWay(now))
            LuaHelper.CallShowFlowMsg(LanguageUtil.DescTextWithNumber(NotPickedUpForAWhileText, NoAutoPickupMilliseconds / 1000));
    }

    /// <summary>Whether he wears another piece in the place of this one.</summary>
    bool HasMadeWay(int itemId) =>
        Configs.Battle_Bag.TryGetValue(itemId, out var row)
        && EquipController.GetEquipPartType(row.Type) is var part and not EquipmentType.Count
        && Worn(EquipController.SlotOf(part)) != null;
}
