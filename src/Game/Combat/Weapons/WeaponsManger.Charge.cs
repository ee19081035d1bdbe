using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Combat;

// The weapons that are charged: the bow with its arrow, and the energy sword.
public sealed partial class WeaponsManger
{
    const string ChargeTypeParameter = "ChargeType";
    const float BowChargeType = 2;

    static readonly Vector3 arrowInHand = new(-0.6f, -0.05f, 0.03f);
    static readonly Vector3 arrowInHandEuler = new(6, -84.5f, -38);

    SceneObject? arrowObj;
    SceneObject? chargeVFX;
    string arrowPath = "";

    /// <summary>How far the last release of the energy sword carries, in metres.</summary>
    public float BurstDis { get; set; }

    /// <summary>Lets the arrow go.</summary>
    public void OnBowBurst(float chargeTime)
    {
        var origin = (arrowObj.IsAlive() ? arrowObj.Transform : WeaponRoot ?? m_Actor.Transform).Position;
        SetArrowTransform(false);
        m_Actor.m_Animator?.SetFloat(ChargeTypeParameter, BowChargeType);
        m_Actor.Core.TellPlayer(Events.MSG_GUIDE_FIRE);
        var (eye, way) = Rig?.Sight ?? (m_Actor.Transform.Position, m_Actor.Transform.Forward);
        Sync.HearOwnLaunch(Arrow.ShotSound);
        Sync.Cmd_BowBurst(chargeTime, origin, eye, way);
    }

    /// <summary>Begins the rush of the energy sword: the longer it was charged, the further.</summary>
    public void OnEnergyBurst(float time)
    {
        var settings = GameSettings.Instance.BattleSetting;
        m_Actor.AgentState = AgentActionFactory.AgentState.Burst;
        BurstDis = time >= settings.ChargeSustainTime ? settings.RushDistance : settings.RushDistance * time / settings.ChargeSustainTime;
        EventCenter.targetFire(m_Actor, Events.ACTION_CHARGE, false);
    }

    /// <summary>The glow of a drawn arrow.</summary>
    public void ShowChargeVFX(bool on)
    {
        if (chargeVFX.IsAlive()) BattleEffectManager.RecyleEffect(chargeVFX);
        chargeVFX = on && arrowObj.IsAlive()
            ? BattleEffectManager.PlayVFXWithParent(BATTLE_EFFECT.ARROW_CHARGE_VFX, arrowObj.Transform, Vector3.Zero, Quaternion.Identity, 0)
            : null;
    }

    /// <summary>Shows the arrow in the right hand, or parks it.</summary>
    public void SetArrowTransform(bool inHand)
    {
        if (!arrowObj.IsAlive()) return;
        if (inHand)
        {
            arrowObj.ShowBelow(WeaponRoot, arrowInHand, arrowInHandEuler, CommonExtension.HeldBowScale);
            return;
        }
        arrowObj.Active = false;
        arrowObj.Transform.SetParent(ItemRoot);
    }

    /// <summary>Gives the arrow back.</summary>
    void RecycleBow()
    {
        ShowChargeVFX(false);
        PoolHelper.RecylePrefabToPool(arrowPath == "" ? BATTLE_RES_PATH.ARROW_MODEL_URL : arrowPath, arrowObj);
        arrowObj = null;
    }

    void SpecialWeaponHandler(WeaponController bow)
    {
        if (!bow.isActive)
        {
            SetArrowTransform(false);
            return;
        }

        if (arrowObj.IsAlive())
        {
            SetArrowTransform(true);
        }
        else
        {
            var path = ItemConfigUtils.GetArrowModelURL(bow.ConfigId);
            PoolHelper.LoadPrefabFromPoolAsync(path, arrow => OnArrowLoaded(path, arrow));
        }
    }

    void OnArrowLoaded(string path, SceneObject? arrow)
    {
        if (arrow == null) return;
        if (!m_Actor.IsAlive() || !HaveBowWeapon() || arrowObj.IsAlive())
        {
            PoolHelper.RecylePrefabToPool(path, arrow);
            return;
        }
        arrowObj = arrow;
        arrowPath = path;
        SetArrowTransform(GetActiveWeapon()?.IsBowSpecialType() == true);
    }
}
