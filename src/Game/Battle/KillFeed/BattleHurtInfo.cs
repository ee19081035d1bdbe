namespace Tavrin.Battle;

/// <summary>On the server: somebody was downed or killed.</summary>
public sealed class BattleHurtInfo
{
    /// <summary>0 for nobody.</summary>
    public uint attackNetID;
    public uint hitNetID;
    public KillDamageType damageType = KillDamageType.WEAPON;
    public KillDieType dieType = KillDieType.DIE;
    public int weaponID;
}
