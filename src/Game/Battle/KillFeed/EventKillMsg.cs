namespace Tavrin.Battle;

/// <summary>A line of the kill feed.</summary>
public sealed class EventKillMsg
{
    /// <summary>The attacker's name.</summary>
    public string canFrontName = "";

    /// <summary>The victim's name.</summary>
    public string canBackName = "";
    public KillDamageType canDamageType = KillDamageType.WEAPON;
    public KillDieType canDieType = KillDieType.DIE;
    public KillTeamType canTeamType = KillTeamType.NONE;
    public int canWeaponId;

    /// <summary>The attacker's side.</summary>
    public KillSide FrontSide;

    /// <summary>The victim's side.</summary>
    public KillSide BackSide;
}
