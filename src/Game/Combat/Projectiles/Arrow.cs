using Tavrin.App;
using Tavrin.Config;
using Tavrin.Network;
using Tavrin.Settings;

namespace Tavrin.Combat;

/// <summary>The arrow of a bow. The longer the bow was drawn, the faster and the further it flies straight.</summary>
public sealed partial class Arrow : ProjectileBase
{
    public const string TemplatePath = RESOURCES_RES_NAME.COMMON_PROJECTILE_ARROW;
    public const int ShotSound = 109;

    /// <summary>The seconds that the bow was drawn. Set it before <see cref="Init"/>.</summary>
    public float ChargeTime;

    /// <summary>Chooses the model.</summary>
    [Synced] public partial int BowId { get; set; }

    protected override ProjectileLook Look => new(
        ItemConfigUtils.GetArrowModelURL(BowId), ModelScale: 1, BATTLE_EFFECT.ARROW_TRAIL_VFX, BATTLE_EFFECT.BOMB_BOW_VFX, ShotSound, BlastSound: 92);

    public override void Init(int weaponId)
    {
        base.Init(weaponId);
        BowId = weaponId;
        var config = ArrowConfig.Read();
        var draw = ChargeTime / GameSettings.Instance.BattleSetting.Bow_ChargeMaxTime;
        damageRadius = config.DamageRadius;
        currentSpeed = config.SpeedAt(draw);
        gravity = config.GravityAt(draw);
        noGravityDistance = config.NoGravityRate * maxDistance;
        noGravityMovement = ArrowConfig.StraightPart(draw) * noGravityDistance;
    }
}
