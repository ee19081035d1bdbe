/*
 * Runs the clothes page, where the outfit being looked at, _CurSelectClothesIndex, may differ from
 * the one worn, Bag.GetClothesUseIndex(). A click on a tab goes to _UpdateSelect, which changes
 * only the first; the change button fires an event that asks for the second and starts a cooldown.
 * _UpdateClothesBox redraws the button, the tabs and the figure together, while OnFrame calls
 * CountDownClothesChange to keep the seconds on the button current. Dressing the figure also fills
 * the slots beside it, since both come from the same walk over the outfit's pieces.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

// The clothes page: a tab for each outfit, and a figure that wears the selected one.
public sealed partial class BagUI
{
    const int StillChangingText = 81, SuitText = 92, NotWornText = 93, WearText = 94, NoChangeText = 95, SecondsLeftText = 96, LockedText = 97;
    const float ChangeCooldownSeconds = 3;

    static readonly AvatarPartType[] LeftSlots =
        [AvatarPartType.headWear, AvatarPartType.handWear, AvatarPartType.backWear, AvatarPartType.faceWear, AvatarPartType.face];
    static readonly AvatarPartType[] RightSlots = [AvatarPartType.topCloth, AvatarPartType.downCloth, AvatarPartType.shoe, AvatarPartType.suit];

    readonly Dictionary<ClothesProjectType, ClothesProjectItem> _ClothesProjectItemDic = [];
    readonly Dictionary<AvatarPartType, AvatarSlot> _AvatarSlotDic = [];
    ClothesProjectType _CurSelectClothesIndex;
    FigurePreview _AvatarChar = null!;
    Button _ClothesChangeBtn = null!;
    Text _ClothesChangeTxt = null!;
    SceneObject _AvatarSlotBox = null!, _AvatarSlotBox2 = null!, _ClothesChangeHightImg = null!, _ClothesChangeGrayImg = null!;
    /// <summary>
    /// The value of Time.Now from which another change is allowed. It starts at 0, so there is no
    /// wait before the first one.
    /// </summary>
    double mayChangeAt;
    /// <summary>The whole seconds of the cooldown that the button shows; null when it shows none.</summary>
    int? shownSecondsLeft;

    internal static bool MayDropClothes => !MatchRules.IsTeamBattle;

    /// <summary>
    /// Without a BattleManager the pattern fails on null and this is false, so the change button is
    /// then disabled just as it is during the fight.
    /// </summary>
    static bool IsBeforeOrAfterFight => BattleHelper.GetNetManager<BattleManager>() is { CurrState: not eGameState.GameStateBattle };

    bool _ClothesChangeLockBoo => Time.Now < mayChangeAt;
    /// <summary>
    /// The fraction is cut off: 2.4 seconds left reads 2, and the last second reads 0. Null follows
    /// once the cooldown is over.
    /// </summary>
    int? SecondsLeft => _ClothesChangeLockBoo ? (int)(mayChangeAt - Time.Now) : null;
    bool IsSelectedWorn => (int)_CurSelectClothesIndex == Bag.GetClothesUseIndex();

    void _InitClothes()
    {
        _AvatarSlotBox = Widget("Outfit/Left");
        _AvatarSlotBox2 = Widget("Outfit/Right");
        // The node's name is built from the enum member's name, for example slot_headWear, so
        // renaming a member breaks the lookup.
        foreach (var part in LeftSlots) AddAvatarSlot(part, _AvatarSlotBox.Node($"slot_{part}"));
        foreach (var part in RightSlots) AddAvatarSlot(part, _AvatarSlotBox2.Node($"slot_{part}"));
        var firstTab = Widget("Clothes/Tabs/first");
        foreach (var index in Enumerable.Range(0, Lobby.PlayerLimits.Outfits).Select(static i => (ClothesProjectType)i))
        {
            // The tab in the scene serves the first outfit and is the pattern for the others,
            // which are cloned beside it. The number of tabs follows PlayerLimits.Outfits, not the
            // members of the enum.
            var tab = index == ClothesProjectType.first ? firstTab : firstTab.Instantiate(firstTab.Parent);
            tab.Name = $"{index}";
            tab.Get<Button>()!.Clicked.Add(() => _UpdateSelect(index));
            _ClothesProjectItemDic[index] = new(tab);
        }
        _ClothesChangeBtn = Widget<Button>("Clothes/Change");
        _ClothesChangeTxt = Widget<Text>("Clothes/Change/Label");
        _ClothesChangeHightImg = Widget("Clothes/Change/HightImg");
        _ClothesChangeGrayImg = Widget("Clothes/Change/GrayImg");
        _ClothesChangeBtn.Clicked.Add(_onClickClothesChangeBtn);
        _AvatarChar = Widget<FigurePreview>("Outfit/Figure");
    }

    void AddAvatarSlot(AvatarPartType part, SceneObject slot)
    {
        _AvatarSlotDic[part] = new(slot);
        // The suit and the team battle rule are tested before WornOn, because WornOn shows a text
        // when it refuses. That way a piece that can't be dragged anyway gives no message.
        MakeDraggable(slot, BagDragCheckType.ClothesParts, _ => part != AvatarPartType.suit && MayDropClothes ? WornOn(part) : null);
        slot.Get<Button>()!.Clicked.Add(() =>
        {
            // Null means either that another outfit is selected, which WornOn has told the player,
            // or that there is nothing on this part.
            if (WornOn(part) is not { } piece) return;
            if (part == AvatarPartType.suit) LuaHelper.ShowFlowText(SuitText);
            else ShowTips(slot, TipsShowType.RIGHT, piece, TackBoo: false);
        });
    }

    /// <summary>Only the outfit that he wears can be handled; of another the player is told so.</summary>
    BagInfo? WornOn(AvatarPartType part)
    {
        if (IsSelectedWorn) return Bag.GetAvatartPartInfo((int)_CurSelectClothesIndex, part);
        LuaHelper.ShowFlowText(NotWornText);
        return null;
    }

    void _UpdateClothesBox()
    {
        _UpdateClothesDesc();
        _UpdateClothesProjectItemBox();
        _UpdateClothesShow();
    }

    /// <summary>
    /// Called each frame, but redraws only when the whole second changes. The last change, from 0
    /// to null, is what gives the button its normal look back.
    /// </summary>
    void CountDownClothesChange()
    {
        if (shownSecondsLeft != SecondsLeft) _UpdateClothesDesc();
    }

    void _UpdateClothesDesc()
    {
        // Remembered before drawing, so that CountDownClothesChange compares with what the label
        // really shows.
        shownSecondsLeft = SecondsLeft;
        // While it cools down it is grey, but still answers a click with the reason.
        _ClothesChangeBtn.Interactable = IsBeforeOrAfterFight;
        _ClothesChangeHightImg.Active = IsBeforeOrAfterFight && !_ClothesChangeLockBoo;
        _ClothesChangeGrayImg.Active = !_ClothesChangeHightImg.Active;
        _ClothesChangeTxt.Value = _ClothesChangeLockBoo
            ? shownSecondsLeft + LanguageUtil.GetDescTextByKey(SecondsLeftText)
            : LanguageUtil.GetDescTextByKey(IsBeforeOrAfterFight ? WearText : NoChangeText);
    }

    void _UpdateClothesProjectItemBox()
    {
        // Until the model has the locks, the tabs stay as they are.
        if (Bag.GetAvatartLockDic() is not { } locks) return;
        foreach (var (index, tab) in _ClothesProjectItemDic)
        {
            tab.Init(index);
            // An outfit missing from the locks reads as 0 and so counts as locked.
            tab.render(locked: locks.GetValueOrDefault((int)index) == 0, inUse: (int)index == Bag.GetClothesUseIndex(), selected: index == _CurSelectClothesIndex);
        }
    }

    /// <summary>
    /// The index is stored first, since the lock check and the redraw both read it. The slots are
    /// emptied at once, so a locked outfit shows none of the previous one's pieces; the figure is
    /// dressed anew only for an unlocked one.
    /// </summary>
    void _UpdateSelect(ClothesProjectType index)
    {
        _CurSelectClothesIndex = index;
        foreach (var slot in _AvatarSlotDic.Values) slot.render(0);
        foreach (var (other, tab) in _ClothesProjectItemDic) tab.setSelect(other == index);
        if (CheckSelectedIsUnlocked()) _UpdateClothesShow();
    }

    /// <summary>
    /// False without a text when the locks or the entry are missing; a text is shown only for an
    /// entry of 0. Both a click on a tab and a click on the change button pass through here.
    /// </summary>
    bool CheckSelectedIsUnlocked()
    {
        if (Bag.GetAvatartLockDic() is not { } locks || !locks.TryGetValue((int)_CurSelectClothesIndex, out var key)) return false;
        if (key == 0) LuaHelper.ShowFlowText(LockedText);
        return key != 0;
    }

    void _onClickClothesChangeBtn()
    {
        if (_ClothesChangeLockBoo) LuaHelper.ShowFlowText(StillChangingText);
        if (_ClothesChangeLockBoo || !IsBeforeOrAfterFight || !CheckSelectedIsUnlocked()) return;
        // The cooldown starts with the request, not with its answer. The tabs mark the new outfit
        // as worn only when BAG_CLOTHES_USE_INDEX_UPDATE leads to _UpdateClothesBox.
        mayChangeAt = Time.Now + ChangeCooldownSeconds;
        _UpdateClothesDesc();
        EventCenter.fire(Events.BAG_CHANGE_CLOTHES_PROJECT, (int)_CurSelectClothesIndex);
    }

    /// <summary>Only while the page is shown: most players never look at it, and a figure is dear.</summary>
    void _UpdateClothesShow()
    {
        if (!_ClothesBox.Active) return;
        _ResetTipsBox();
        _UpdateNearList();
        _AvatarChar.Dress(Bag.GetPlayerSex(), combineAvatarAndEquip());
    }

    /// <summary>The pieces of the figure. It fills the slots on the way: each shows the last piece offered for it.</summary>
    int[] combineAvatarAndEquip()
    {
        // The loop below touches only the parts that the outfit has, so without this reset a piece
        // that was taken off would stay in its slot.
        foreach (var slot in _AvatarSlotDic.Values) slot.render(0);
        var outfit = new Outfit();
        outfit.Offer(Bag.GetBagWeaponInfo().weaponID);
        outfit.Offer(Bag.GetHeadWeaponInfo().weaponID);
        outfit.Offer(Bag.GetBodyWeaponInfo().weaponID);

        var preset = (int)_CurSelectClothesIndex;
        var pickedUp = Bag.GetAvatartItemListByIndex(preset) ?? [];
        // Pieces picked up come after the outfit's own. For the same part the later one is drawn
        // over the earlier, so the slot shows what was picked up.
        foreach (var id in (Bag.GetAvatartProjectListByIndex(preset) ?? []).Concat(pickedUp.Select(piece => piece.ConfigId)))
        {
            if (!Configs.Avatar.TryGetValue(id, out var row)) continue;
            // A part without a slot on the page is skipped here but still offered to the figure.
            // An ID without a row in Configs.Avatar reaches neither.
            _AvatarSlotDic.GetValueOrDefault((AvatarPartType)row.Part)?.render(id);
            outfit.Offer(id);
        }
        Uniform.PutOn(outfit, isOurs: true);
        return outfit.Complete(Bag.GetPlayerSex());
    }
}
