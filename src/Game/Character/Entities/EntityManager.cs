using Tavrin.Battle;

namespace Tavrin.Character;

// Shell: knows no entity.
/// <summary>Knows the battle's entities, and hands each to a client that simulates it.</summary>
public sealed partial class EntityManager : ManagerShell
{
    public HashSet<EntityBase> entities { get; } = [];
}
