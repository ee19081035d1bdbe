using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;

namespace Tavrin.Battle;

/// <summary>In Against a player without health dies at once.</summary>
public sealed class AgainstHP0Handler : IHP0Handler
{
    public void HP0Handle()
    {
        var (victim, damageType, part, causerId) = Context.GetArgs<(CharacterNetCore, BattleDamageType, DamagePart, uint)>(HandlerEvent.HP0);
        victim.CharDataOwner.AgainstHP0(damageType, part, causerId);
    }
}
