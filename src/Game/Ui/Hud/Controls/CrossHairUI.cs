using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>The crosshair. The control pad chooses its look and spread, and tells it of an enemy; the bow's circle it runs itself.</summary>
public sealed class CrossHairUI : Component
{
    const float BowArmDistance = 24, DrawnCircleScale = 0.3f;

    static readonly Color colour = Color.White, colourOnEnemy = UiLook.Foe;

    /// <summary>Canvas units from the middle to the arms: at most, and without spread.</summary>
    public float MaxLocation = 300, initLocation = 18;

    SceneObject dot = null!, forbid = null!, grenade = null!, bowCircle = null!;
    SceneObject upCross = null!, downCross = null!, leftCross = null!, rightCross = null!;
    Image[] aimImgList = [];
    float chargeTime;
    bool startCharge;

    public CrossHairType CurType { get; private set; }

    static WeaponController? WeaponInHand => CharacterManager.GetLocalCharacter()?.Actor.m_WeaponsManger?.GetActiveWeapon();

    /// <summary>The look that it has already changes nothing.</summary>
    public void SetCrossState(CrossHairType type)
    {
        if (type == CurType) return;
        CurType = type;
        grenade.Active = bowCircle.Active = false;
        if (type == CrossHairType.Barrier && !GameSettings.Instance.SwitchSetting.WeaponBarrierTip) return;
        forbid.Active = type == CrossHairType.Barrier;
        if (type == CrossHairType.Gun) SpecialCrossHair();
        else ShowMarks(hasDot: type == CrossHairType.Melee, hasSideArms: false, hasUprightArms: false);
    }

    /// <param name="rate">The weapon's spread; 0 for none.</param>
    public void SetCrossLocation(float rate)
    {
        var distance = MathF.Min((rate + 1) * initLocation, MaxLocation);
        upCross.Rect!.AnchoredPosition = new(0, distance);
        downCross.Rect!.AnchoredPosition = new(0, -distance);
        PlaceSideArms(distance);
    }

    public void MarkTarget(bool isOnEnemy)
    {
        foreach (var image in aimImgList) image.Color = isOnEnemy ? colourOnEnemy : colour;
    }

    public void OnChargeState(bool state)
    {
        if (!state) DeactiveCharge();
        else if (CurType == CrossHairType.Gun && WeaponInHand is { } weapon && weapon.IsBowSpecialType() && weapon.HasAmmo())
        {
            startCharge = bowCircle.Active = true;
            bowCircle.Transform.LocalScale = Vector3.One;
        }
    }

    public void DeactiveCharge()
    {
        startCharge = bowCircle.Active = false;
        chargeTime = 0;
    }

    protected override void OnCreated()
    {
        dot = SceneObject.Node("Dot");
        forbid = SceneObject.Node("Forbid");
        upCross = SceneObject.Node("Up");
        downCross = SceneObject.Node("Down");
        leftCross = SceneObject.Node("Left");
        rightCross = SceneObject.Node("Right");
        grenade = SceneObject.Node("Grenade");
        bowCircle = SceneObject.Node("BowCircle");
        aimImgList = [.. new[] { dot, leftCross, rightCross, upCross, downCross }.Select(static mark => mark.Get<Image>()!)];
        grenade.Get<Image>()!.Color = bowCircle.Get<Image>()!.Color = colour;
        MarkTarget(isOnEnemy: false);
        EventCenter.register(Events.MSG_ACTION_CHARGE_STATE, OnChargeState);
        EventCenter.register(Events.MSG_ACTION_EXIT_CHARGE, DeactiveCharge);
    }

    protected override void OnDestroyed()
    {
        EventCenter.unRegister(Events.MSG_ACTION_CHARGE_STATE, OnChargeState);
        EventCenter.unRegister(Events.MSG_ACTION_EXIT_CHARGE, DeactiveCharge);
    }

    protected override void OnFrame()
    {
        if (!startCharge) return;
        chargeTime += Time.Delta;
        var drawn = chargeTime / GameSettings.Instance.BattleSetting.Bow_ChargeMaxTime;
        bowCircle.Transform.LocalScale = new(Maths.Lerp(1, DrawnCircleScale, drawn));
    }

    void SpecialCrossHair()
    {
        if (WeaponInHand is not { } weapon) return;
        var isBow = weapon.IsBowSpecialType();
        var isLauncher = weapon.IsMGLSpecialType();
        ShowMarks(hasDot: !isLauncher, hasSideArms: !isLauncher, hasUprightArms: !isLauncher && !isBow);
        grenade.Active = isLauncher;
        if (isBow) PlaceSideArms(BowArmDistance);
    }

    void ShowMarks(bool hasDot, bool hasSideArms, bool hasUprightArms)
    {
        dot.Active = hasDot;
        leftCross.Active = rightCross.Active = hasSideArms;
        upCross.Active = downCross.Active = hasUprightArms;
    }

    void PlaceSideArms(float distance)
    {
        leftCross.Rect!.AnchoredPosition = new(-distance, 0);
        rightCross.Rect!.AnchoredPosition = new(distance, 0);
    }
}
