using Tavrin.Character;
using Tavrin.Combat;

namespace Tavrin.Battle.Tests;

public class DamageableManagerTests
{
    [Fact]
    public void A_swing_reaches_living_enemies_and_a_blast_all_who_live()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        var dead = battle.AddPlayer("dead");
        battle.Begin();
        dead.CharDataOwner.Suicide();

        Assert.Equal([enemy.SyncNetComp], DamageableManager.GetAllMeleeDamageables(battle.Player).OfType<SyncComp>());
        Assert.Equal([battle.Player.SyncNetComp, mate.SyncNetComp, enemy.SyncNetComp], DamageableManager.GetAllGrenadeDamageables().OfType<SyncComp>());
    }
}
