using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Combat;

/// <summary>The grenade of a launcher.</summary>
public sealed partial class Shrapnel : ProjectileBase
{
    public const string TemplatePath = RESOURCES_RES_NAME.COMMON_PROJECTILE_SHRAPNEL;
    public const int ShotSound = 110;

    const int ConfigRow = 57;

    protected override ProjectileLook Look => new(
        BATTLE_RES_PATH.SHRAPNEL_MODEL_URL, ModelScale: 2, BATTLE_EFFECT.SHRAPNEL_TRAIL_VFX, BATTLE_EFFECT.BOMB_MGL_VFX, ShotSound, BlastSound: 93);

    public override void Init(int weaponId)
    {
        base.Init(weaponId);
        if (BattleConfigUtils.GetBattleConfigFloat(ConfigRow) is not [_, var radius, var speed, var fall, var noGravityRate, ..]) return;
        damageRadius = radius;
        currentSpeed = speed;
        gravity = fall;
        noGravityMovement = noGravityDistance = noGravityRate * maxDistance;
    }
}
