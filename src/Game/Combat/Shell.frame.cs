using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

// Shell: what the battle's frame asks of the weapons. Delete this file when the real classes come.
public enum FireMode { auto, single, burst, plug }

public interface IDamageable
{
    int MaxHealth { get; }
    int CurrentHealth { get; }
    Transform GetTransform();
    void TakeDamage(DamageData data);
}

public struct DamageData
{
    public int WeaponId;
    public uint AttackerNetId;
    public float DamageRate;
    public BattleDamageType DamageType;
    public float ResultDamageVal;
}

public class DamageableEntity : Component;

public static class DamageableManager
{
    public static void Dispose() { }
}

public static class EnemyManager
{
    public static void AddEnemy(IAimed enemy) { }
    public static void RemoveEnemy(IAimed enemy) { }
}

public sealed partial class SlotController
{
    public Configs.Battle_BagItem? BagItem { get; set; }
    public WeaponPartType PartType { get; set; }
}
