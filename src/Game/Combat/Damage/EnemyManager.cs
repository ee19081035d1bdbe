using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Combat;

/// <summary>What the aim assist may lock on to besides characters, on a client.</summary>
public static class EnemyManager
{
    static readonly List<IAimed> enemies = [];

    static EnemyManager() => Statics.OnReset(enemies.Clear);

    public static void AddEnemy(IAimed enemy) => enemies.Add(enemy);

    public static void RemoveEnemy(IAimed enemy) => enemies.Remove(enemy);

    public static List<IAimed> GetEnemies() => enemies;
}
