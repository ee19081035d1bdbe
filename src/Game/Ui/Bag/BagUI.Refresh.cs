using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

// Drawing the model. Whatever changes what is carried closes the tips, which may be about something that is gone.
public sealed partial class BagUI
{
    readonly List<BagInfo> sortedEntries = [];

    void _UpdateNearList()
    {
        _NearScrollView.dataSource = Bag.GetNearInfoList();
        _NearScrollView.RefreshAll();
        nothingNear.Active = _NearScrollView.GetDataCount == 0;
    }

    void _UpdateBagList()
    {
        // A copy: the model uses its list again.
        sortedEntries.Clear();
        sortedEntries.AddRange(Bag.GetBagInfoList());
        BagOrder.Sort(sortedEntries);
        _BagScrollView.dataSource = sortedEntries;
        nothingCarried.Active = sortedEntries.Count == 0;
        UpdateGuns();
    }

    void _UpdateClothesList()
    {
        _ClothesScrollView.dataSource = Bag.GetClothesInfoList();
        _ClothesScrollView.RefreshAll();
        CloseBoxes();
    }

    /// <summary>The rows too, since they say what fits no gun.</summary>
    void UpdateGuns()
    {
        foreach (var gun in Guns) gun.Render();
        _BagScrollView.RefreshAll();
        _UpdateNearList();
        CloseBoxes();
    }

    /// <summary>The rest of a burst still leaves the gun while the bag is open.</summary>
    void UpdateRounds()
    {
        foreach (var gun in Guns) gun.UpdateWeaponBulletNumTxt();
    }

    void UpdateGear()
    {
        melee.Render(Bag.GetNearWeaponID());
        head.Render();
        body.Render();
        special.Render();
        _UpdateBagBear();
        _UpdateClothesShow();
    }

    void _UpdateBagBear()
    {
        pack.Render();
        var carried = Bag.GetBagBeBear();
        var capacity = Bag.GetBagTotalBear();
        var extra = BattleHelper.GetLocalActorBagCapacity();
        _BagBearNum.Value = $"<color=#FFFFFFFF>{carried}</color>/{capacity}";
        _BagExtracDesc.Value = extra != 0 ? $"(+{extra})" : "";
        _BagCirSliderImg.Fill = carried >= capacity ? 1 : (float)carried / capacity;
        _BagCirSliderImg.Color = carried >= capacity ? UiLook.Foe : Color.White;
        CloseBoxes();
    }

    void _ChangeBagOrClothesListShow(BagShowType page)
    {
        if (page is BagShowType.Bag or BagShowType.Clothes)
        {
            _BagBox.Active = _MiddelWeaponBoxRTF.SceneObject.Active = page == BagShowType.Bag;
            _ClothesBox.Active = _MiddelClothesBoxRTF.SceneObject.Active = page == BagShowType.Clothes;
        }
        foreach (var tab in _BagTabScrollView.dataSource) tab.isSelectBoo = tab.index == page;
        _BagTabScrollView.RefreshAll();
        _UpdateClothesBox();
        CloseBoxes();
    }
}
