/*
 * Holds the screen's widgets and runs its life from creation to end. OnCreated finds the widgets
 * before the lights, tips, drags and clothes page are set up, because those steps use the fields
 * it fills. OnEnabled subscribes to the model's events and redraws everything once; from then on
 * each event redraws its own portion. OnFrame polls what is checked without an event: the screen
 * size, the gun in hand, the clothes cooldown and the right mouse button. OnDisabled drops the
 * subscriptions and any drag, so showing the screen again starts afresh.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>
/// The bag screen. It draws <see cref="BagModel"/> and asks for changes by events; it keeps no items of its own.
/// Closing hides it, since its end empties the model.
/// </summary>
public sealed partial class BagUI : Component
{
    /// <summary>Units that stay free for the health bar, and above the columns.</summary>
    const float BottomMargin = 136, TopMargin = 16;

    /// <summary>
    /// Filled in OnEnabled and cleared in OnDisabled. The two must stay paired, or showing the
    /// screen again would subscribe the same methods twice.
    /// </summary>
    readonly Subscriptions listeners = new();
    readonly HudVeil hudVeil = new();
    readonly KeyPointer rightButton = new(7);

    UiRect _GameRectTransform = null!, columns = null!;
    UiRect _NearBoxRTF = null!, _BagBoxRTF = null!, _MiddelWeaponBoxRTF = null!, _MiddelClothesBoxRTF = null!;
    SceneObject _NearScrollObj = null!, _BagScrollObj = null!, _ClothesScroObj = null!, _BagTabScroObj = null!;
    SceneObject _BagBox = null!, _ClothesBox = null!, _AbandonBox = null!, nothingNear = null!, nothingCarried = null!;
    Text _BagBearNum = null!, _BagExtracDesc = null!;
    Image _BagCirSliderImg = null!;
    CScrollView<BagInfo, int, NearScroItem> _NearScrollView = null!;
    CScrollView<BagInfo, int, BagScroItem> _BagScrollView = null!;
    CScrollView<BagInfo, int, ClothesScroItem> _ClothesScrollView = null!;
    CScrollView<BagTabInfo, int, BagTabScroItem> _BagTabScrollView = null!;
    GunCard mainGun = null!, reserveGun = null!, assistantGun = null!;
    MeleeCard melee = null!;
    GearSlot head = null!, body = null!, pack = null!, special = null!;

    static BagModel Bag => BagModel.Instance;
    /// <summary>
    /// Null while there is no local character, so callers have to allow for that.
    /// </summary>
    static CharacterActor? Player => CharacterManager.GetLocalCharacter()?.Actor;

    /// <summary>
    /// Built on first use and then kept. It must not be read before FindWidgets has made the three
    /// cards, or the array would hold nulls for good.
    /// </summary>
    GunCard[] Guns => field ??= [mainGun, reserveGun, assistantGun];

    /// <summary>
    /// FindWidgets comes first: FindHighlights and Widget need columns, and InitDrags needs the
    /// lists, gun cards and gear slots.
    /// </summary>
    protected override void OnCreated()
    {
        FindWidgets();
        FindHighlights();
        Widget<Button>("Close").Clicked.Add(Hide);
        InitTips();
        InitDrags();
        _InitClothes();
    }

    // A hidden screen does not listen, or every shot would redraw it. It catches up when it is shown.
    protected override void OnEnabled()
    {
        Listen();
        FitScreen();
        _UpdateNearList();
        _UpdateBagList();
        _UpdateClothesList();
        // The tabs need their data before _ChangeBagOrClothesListShow below, which walks this list
        // to mark the selected one.
        _BagTabScrollView.dataSource = Bag.GetBagTabInfoList();
        UpdateGear();
        // The screen opens on the bag page each time, whichever page was shown when it was hidden.
        _ChangeBagOrClothesListShow(BagShowType.Bag);
        hudVeil.Draw(behind: SceneObject);
    }

    /// <summary>
    /// A drag in progress is dropped without an action. Left alone, it would keep its icon on and
    /// the lists' scrolling off when the screen is shown again.
    /// </summary>
    protected override void OnDisabled()
    {
        listeners.Clear();
        CancelDrag();
        hudVeil.Lift();
    }

    protected override void OnFrame()
    {
        FitScreen();
        foreach (var gun in Guns) gun.ShowWhetherInHand();
        CountDownClothesChange();
        if (Input.WasPressed(EKey.MouseRight)) ClickWithRightButton();
    }

    protected override void OnDestroyed() => Bag.ResetData();

    /// <summary>
    /// Paths are relative to Columns. The drag icon lies outside it and is looked up from
    /// SceneObject instead.
    /// </summary>
    T Widget<T>(string path) where T : class => columns.SceneObject.Node<T>(path);

    SceneObject Widget(string path) => columns.SceneObject.Node(path);

    /// <summary>On a thing, many look for what can be done with it by a right click.</summary>
    void ClickWithRightButton()
    {
        // Only the mouse counts, not other pointers. The search goes up through the parents, so a
        // click on an icon or label inside a button reaches that button; where there is none, Tap
        // gets null.
        foreach (var pointer in Input.Pointers)
            if (pointer.Id == Pointer.Mouse) rightButton.Tap(Pointers.Hit(pointer.Position)?.GetInParents<Button>()?.SceneObject);
    }

    void Hide() => SceneObject.Active = false;

    void FindWidgets()
    {
        _GameRectTransform = SceneObject.Rect!;
        // Has to be set before the first call of Widget, which starts from it.
        columns = SceneObject.Node("Columns").Rect!;
        _NearBoxRTF = Widget("Near").Rect!;
        _BagBox = Widget("Bag");
        _BagBoxRTF = _BagBox.Rect!;
        _ClothesBox = Widget("Clothes");
        _MiddelWeaponBoxRTF = Widget("Weapons").Rect!;
        _MiddelClothesBoxRTF = Widget("Outfit").Rect!;
        _AbandonBox = Widget("Abandon");
        nothingNear = Widget("Near/Empty");
        nothingCarried = Widget("Bag/Empty");
        _BagBearNum = Widget<Text>("Bag/Weight");
        _BagExtracDesc = Widget<Text>("Bag/Extra");
        _BagCirSliderImg = Widget<Image>("Pack/Gauge");

        _NearScrollObj = Widget("Near/List");
        _BagScrollObj = Widget("Bag/List");
        _ClothesScroObj = Widget("Clothes/List");
        _BagTabScroObj = Widget("Tabs");
        _NearScrollView = new(this, _NearScrollObj.Get<ScrollView>()!, 0);
        _BagScrollView = new(this, _BagScrollObj.Get<ScrollView>()!, 0);
        _ClothesScrollView = new(this, _ClothesScroObj.Get<ScrollView>()!, 0);
        _BagTabScrollView = new(this, _BagTabScroObj.Get<ScrollView>()!, 0);

        // The gun cards and gear slots receive their info objects from the model once, here, and
        // are later rendered without arguments. The melee card gets none and is handed its info at
        // each Render.
        mainGun = new(Widget("Weapons/Main"), Bag.GetMainWeaponInfo(), WeaponPoinType.MAIN);
        reserveGun = new(Widget("Weapons/Reserve"), Bag.GetReserveWeaponInfo(), WeaponPoinType.RESERVE);
        assistantGun = new(Widget("Weapons/Assistant"), Bag.GetAssistantWeaponInfo(), WeaponPoinType.ASSISTANT);
        melee = new(Widget("Weapons/Melee"));
        head = new(Widget("Head"), Bag.GetHeadWeaponInfo(), WeaponPoinType.HEAD);
        body = new(Widget("Body"), Bag.GetBodyWeaponInfo(), WeaponPoinType.BODY);
        pack = new(Widget("Pack"), Bag.GetBagWeaponInfo(), WeaponPoinType.BAG);
        special = new(Widget("Special"), Bag.GetSpecialWeaponInfo(), WeaponPoinType.SPECIAL);
    }

    /// <summary>
    /// Several events share one method because a change in one slot can affect more than that slot:
    /// UpdateGuns also redraws the bag and near lists, and UpdateGear also the weight and the
    /// figure.
    /// </summary>
    void Listen()
    {
        listeners.Add(Events.BAG_LIST_UPDATE, _UpdateBagList);
        listeners.Add(Events.CLOTHES_LIST_UPDATE, _UpdateClothesList);
        listeners.Add(Events.NEAR_LIST_UPDATE, _UpdateNearList);
        listeners.Add(Events.MAIN_WEAPON_INFO_UPDATE, UpdateGuns);
        listeners.Add(Events.RESERVE_WEAPON_INFO_UPDATE, UpdateGuns);
        listeners.Add(Events.ASSISTANT_WEAPON_INFO_UPDATE, UpdateGuns);
        // Shots change only the numbers on the gun cards. UpdateGuns would do as well for these,
        // but it closes open tips, which would then vanish with every round fired.
        listeners.Add(Events.REFRESH_AMMO, UpdateRounds);
        listeners.Add(Events.HUD_REFRESH_WEAPON_INFO, UpdateRounds);
        listeners.Add(Events.NEAR_WEAPON_INFO_UPDATE, UpdateGear);
        listeners.Add(Events.HEAD_WEAPON_INFO_UPDATE, UpdateGear);
        listeners.Add(Events.BODY_WEAPON_INFO_UPDATE, UpdateGear);
        listeners.Add(Events.SPECIAL_WEAPON_INFO_UPDATE, UpdateGear);
        listeners.Add(Events.BAG_WEAPON_INFO_UPDATE, UpdateGear);
        listeners.Add(Events.BAG_BEAR_INFO_UPDATE, _UpdateBagBear);
        listeners.Add(Events.BAG_CHANGE_BAG_OR_CLOTHES_LIST, _ChangeBagOrClothesListShow);
        listeners.Add(Events.BAG_CLOTHES_ITEM_PROJECT_UPDATE, _UpdateClothesShow);
        listeners.Add(Events.BAG_CLOTHES_ITEM_UPDATE, _UpdateClothesShow);
        listeners.Add(Events.BAG_CLOTHES_USE_INDEX_UPDATE, _UpdateClothesBox);
        listeners.Add(Events.ROOM_STATE_CHANGE, (_, _) => _UpdateClothesDesc());
        listeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_DIED, Hide);
    }

    /// <summary>In the middle; on the widest screens a little smaller, to clear the health bar.</summary>
    void FitScreen()
    {
        var screenHeight = _GameRectTransform.Height;
        // The gap below is half the free height, but at least BottomMargin. With columns 800 high,
        // a screen of 1080 leaves 140 below and a scale of 1. A screen of 900 would leave 50, so
        // 136 is used, and the scale becomes (900 - 16 - 136) / 800 = 0.935.
        var bottom = MathF.Max(BottomMargin, (screenHeight - columns.Height) / 2);
        var scale = new Vector3(MathF.Min(1, (screenHeight - TopMargin - bottom) / columns.Height));
        // This runs each frame, so the scale is written only when it differs.
        if (columns.LocalScale != scale) columns.LocalScale = scale;
        columns.AnchoredPosition = new(0, bottom);
    }
}
