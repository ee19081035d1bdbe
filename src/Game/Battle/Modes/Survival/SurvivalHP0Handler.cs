using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;

namespace Tavrin.Battle;

/// <summary>In Survival and Training a player without health is downed, or dies.</summary>
public sealed class SurvivalHP0Handler : IHP0Handler
{
    public void HP0Handle()
    {
        var (victim, damageType, part, causerId) = Context.GetArgs<(CharacterNetCore, BattleDamageType, DamagePart, uint)>(HandlerEvent.HP0);
        victim.CharDataOwner.SurvivalHP0(damageType, part, causerId);
    }
}
