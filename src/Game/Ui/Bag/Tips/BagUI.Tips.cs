/*
 * Opens the tips for a clicked row or slot, keeps track of the open item and carries out the
 * buttons of the box. InitTips wires it all once the lists, slots and cards exist. A click leads
 * to ShowTips, which closes what was open, fills the box and then places it; a button leads
 * through OnTipsButton to an action whose result says whether the tips close. _TipsBagInfo is the
 * shared state: null means closed, and the bag's rows read it to draw their cursor.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

// Which clicks open the tips, and what their buttons do. A refusal leaves them open.
public sealed partial class BagUI
{
    const int TooFullToDropText = 85, NotNeededText = 89, TooFullToTakeOffText = 91;

    TipsBox _TipsBox = null!;
    SplitBox splitBox = null!;
    Button _TipsMaskBgBtn = null!;

    /// <summary>The item whose tips are open.</summary>
    public BagInfo? _TipsBagInfo { get; private set; }

    /// <param name="TackBoo">It is worn or held.</param>
    public void ShowTips(SceneObject anchor, TipsShowType side, BagInfo item, bool TackBoo)
    {
        // The end of a drag on its own source counts as a click too.
        if (isDragging) return;
        // Comes before the test for an empty item, so a click on an empty slot still closes the
        // open tips.
        CloseBoxes();
        if (item.itemID == 0) return;

        _TipsBagInfo = item;
        var isPart = BagItems._GetItemTypeByID(item.itemID) == BagItemType.Slot_Properties;
        // Only a weapon part has to pass the bag's check for a gun that takes it; other items
        // always count as fit to equip.
        _TipsBox.Show(TipsContent.Of(item, TackBoo, Player?.PoseState), canSplit: item.itemNum > 1, canEquip: !isPart || Bag.CheckBagSlotInfoUseBoo(item));
        // Needs the size that Show has just given the box, so the two calls cannot change places.
        _TipsBox._CalculateTipsPosition(anchor.Rect!, side, _GameRectTransform);
        _TipsMaskBgBtn.SceneObject.Active = true;
        _BagScrollView.RefreshAll();
    }

    /// <summary>
    /// Leaves the split box alone: the button for a partial drop opens that box and then closes the
    /// tips through here.
    /// </summary>
    public void _ResetTipsBox()
    {
        if (_TipsBagInfo == null) return;
        // Cleared before the refresh below, since the rows compare themselves with it while they
        // are drawn.
        _TipsBagInfo = null;
        _TipsBox.Hide();
        _TipsMaskBgBtn.SceneObject.Active = false;
        _SwitchHightLight(BagHightLightType.None);
        _BagScrollView.RefreshAll();
    }

    public void _ResetPartAbandonBox() => splitBox.Hide();

    void CloseBoxes()
    {
        _ResetTipsBox();
        _ResetPartAbandonBox();
    }

    void InitTips()
    {
        _TipsBox = new(SceneObject.Node("Tips"));
        splitBox = new(SceneObject.Node("Split"));
        _TipsMaskBgBtn = SceneObject.Node<Button>("TipsMask");
        _TipsMaskBgBtn.Clicked.Add(_ResetTipsBox);
        Widget<Button>("Abandon").Clicked.Add(_ResetTipsBox);
        foreach (var list in (SceneObject[])[_NearScrollObj, _BagScrollObj, _ClothesScroObj]) UIEventListener.Get(list).onClick = _ => _ResetTipsBox();

        OnTipsButton(_TipsBox._TipsUseBtn, "使用物品", Use);
        OnTipsButton(_TipsBox._TipsTakeBtn, "装备", Equip);
        OnTipsButton(_TipsBox._TipsDisTakeBtn, "拆卸", item => Unless(TooFullToTakeOffText, item, TakeOff));
        OnTipsButton(_TipsBox._TipsPartBtn, "部分丢弃", item => Unless(TooFullText, item, splitBox._ShopAbandonBox));
        OnTipsButton(_TipsBox._TipsAllBtn, "全部丢弃", item => Unless(TooFullToDropText, item, Abandon));

        OpenTipsBy(head, BagHightLightType.HeadWeapon);
        OpenTipsBy(body, BagHightLightType.BodyWeapon);
        OpenTipsBy(pack, BagHightLightType.BagWeapon);
        OpenTipsBy(special, BagHightLightType.SpecialWeapon);
        OpenTipsBy(melee._NearWeaponBoxTRF, Bag.GetNearWeaponBagInfo);
        foreach (var gun in Guns)
        {
            OpenTipsBy(gun.Box, gun.GunRow);
            // RowOf runs at the click, not now, so the tips tell of the part that is fitted at
            // that time.
            foreach (var part in gun.Parts) OpenTipsBy(part.Rect, () => gun.RowOf(part));
        }
    }

    void OpenTipsBy(UiRect slot, Func<BagInfo> row) =>
        slot.Get<Button>()!.Clicked.Add(() => ShowTips(slot.SceneObject, TipsShowType.RIGHT, row(), TackBoo: true));

    void OpenTipsBy(GearSlot slot, BagHightLightType light) => slot.Rect.Get<Button>()!.Clicked.Add(() =>
    {
        ShowTips(slot.Rect.SceneObject, TipsShowType.BOTTOM, slot.Row(), TackBoo: true);
        // Has to follow ShowTips, which puts the old light out while it closes the last tips. For
        // an empty slot no item is open, so nothing is lit.
        if (_TipsBagInfo != null) _SwitchHightLight(light);
    });

    /// <param name="action">True when the tips are to close.</param>
    void OnTipsButton(Button button, string logLine, Func<BagInfo, bool> action) => button.Clicked.Add(() =>
    {
        EngineLog.Info(logLine);
        if (_TipsBagInfo is { } item && action(item.Copy())) _ResetTipsBox();
    });

    /// <summary>
    /// False when CanSpare refuses, which keeps the tips open; tooFullText is the text for that
    /// refusal.
    /// </summary>
    static bool Unless(int tooFullText, BagInfo item, Action<BagInfo> action)
    {
        if (!CanSpare(item, tooFullText)) return false;
        action(item);
        return true;
    }

    /// <summary>
    /// Only WearSpecial can keep the tips open. An item without a row or one that fails the bag's
    /// check closes them without a word, and a cure that is not needed closes them with a message.
    /// </summary>
    static bool Use(BagInfo item)
    {
        if (!Configs.Battle_Bag.TryGetValue(item.itemID, out var row) || !Bag.CheckBagInfoUseBoo(row)) return true;
        if ((BattleItemType)row.Type == BattleItemType.Shrup) return WearSpecial(item);
        if (Bag.CheckCureInfoUseBoo(item)) EventCenter.fire(Events.BAG_USE_ITEM, item.netID, item.itemID);
        else LuaHelper.ShowFlowText(NotNeededText);
        return true;
    }

    static bool Equip(BagInfo item)
    {
        if (!Configs.Battle_Bag.TryGetValue(item.itemID, out var row)) return true;
        if ((BattleItemType)row.Type == BattleItemType.Shrup) return WearSpecial(item);
        // Count means that the item is no weapon part, so nothing is fitted, yet the tips close.
        if (ItemConfigUtils.GetWeaponPartType(row.Type) is not WeaponPartType.Count and var type) Bag.TakePart(item, row, type);
        return true;
    }
}
