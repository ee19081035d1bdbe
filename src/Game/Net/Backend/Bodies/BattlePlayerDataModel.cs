/*
 * Carries one player's Survival figures as the BattleData of a BattlePlayeModel. It holds no
 * logic: whoever builds the report fills it before ServerHttpManager serializes it.
 */
namespace Tavrin.Net;

/// <summary>A player's figures in Survival.</summary>
public sealed class BattlePlayerDataModel
{
    public int KillNum;
    public int HurtVal;
    public int CureVal;
    public int RescueVal;
    public int InjuredVal;
    public int MoveDistance;
    public int HeadShotCount;
    public int BrokeCarCount;
    public int DiscoveryVal;
    public int EliminateDistance;
    public int BulletHitAll;
    public int BulletHitPlayer;
    public int BulletsTotal;
    public int EscapePoisonNum;
    public PlayerWeapon[]? Weapons;
}
