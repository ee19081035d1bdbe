/*
 * Checks the lookup rules of BattleHelper for weapon animations, part slots, part replacement and
 * visible models, along with the materials that shots pierce and the throw of a blast. Most tests
 * are tables of ids and expected answers that need no battle. The blast test at the end starts a
 * training battle and runs it until the character has landed.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Battle.Tests.Managers;

public sealed class BattleHelperTests
{
    [Theory]
    [InlineData(10101001, 0, 0)]
    [InlineData(Const.Kar98KId, 2, 98)]
    [InlineData(10103901, 2, 98)]
    [InlineData(10103002, 2, 1)]
    [InlineData(Const.MP5KId, 0, 5)]
    [InlineData(Const.S686Id, 0, 86)]
    [InlineData(10106002, 0, 2)]
    [InlineData(Const.MGLId, 0, 40)]
    [InlineData(Const.BowId, 8, 0)]
    [InlineData(Const.R1895Id, 6, 95)]
    [InlineData(Const.DesertEagleId, 6, 3)]
    [InlineData(10301002, 7, 0)]
    [InlineData(0, -1, 0)]
    public void A_weapon_is_held_and_reloaded_as_its_kind_and_a_skin_as_its_weapon(int weaponId, int hold, int reload)
    {
        CommonConst.isServer = true;
        // The skin has an id of its own and finds its weapon through WeaponLink, so it must give
        // the same 2 and 98 as the Kar98K.
        Configs.Weapon[10103901] = new() { WeaponLink = Const.Kar98KId };
        Assert.Equal((hold, reload), (BattleHelper.GetWeaponAnim(weaponId), BattleHelper.GetReloadTypeValue(weaponId)));
    }

    [Theory]
    [InlineData(CharEqpItemType.WeaponAssist, WeaponPartType.Muzzle, 8)]
    [InlineData(CharEqpItemType.WeaponMain1, WeaponPartType.Scope, 18)]
    [InlineData(CharEqpItemType.WeaponMain1, WeaponPartType.Unique, 20)]
    [InlineData(CharEqpItemType.WeaponMain2, WeaponPartType.Muzzle, 22)]
    [InlineData(CharEqpItemType.WeaponMain2, WeaponPartType.Count, 0)]
    [InlineData(CharEqpItemType.Helmet, WeaponPartType.Scope, 0)]
    public void A_parts_slot_follows_its_guns_and_leads_back_to_it(CharEqpItemType gun, WeaponPartType part, int slot)
    {
        Assert.Equal(slot, (int)BattleHelper.GetSlotSyncType(gun, part));
        // Slot 0 means that the gun has no such slot. It leads back to WeaponMain2, the fallback,
        // whatever gun was asked about.
        Assert.Equal(slot == 0 ? CharEqpItemType.WeaponMain2 : gun, BattleHelper.GetWeaponSyncType((CharEqpItemType)slot));
    }

    [Theory]
    [InlineData(20102003, 20102004, true)]
    [InlineData(20104001, 20104002, true)]
    [InlineData(20104002, 20104001, false)]
    [InlineData(20104001, 20104001, false)]
    [InlineData(20102001, 20102005, false)]
    [InlineData(20101001, 20104002, false)]
    public void A_part_replaces_a_worse_one_of_its_kind_and_the_quick_magazine_any(int fittedId, int foundId, bool isReplaced)
    {
        CommonConst.isServer = true;
        // Gives both parts the same kind, so that the first case compares two parts of one kind
        // whatever the table says.
        Configs.Battle_Bag[20102004].Type = Configs.Battle_Bag[20102003].Type;
        var (fitted, found) = (new SlotController(fittedId), new SlotController(foundId));
        fitted.DataInit();
        found.DataInit();
        Assert.Equal(isReplaced, BattleHelper.AutoReplaceSlot(fitted, found));
    }

    /// <summary>
    /// The range covers slots 0 to 27, so a further slot that answers true fails the test as well.
    /// 18 is the scope of WeaponMain1, as in the slot table above.
    /// </summary>
    [Fact]
    public void Only_weapons_and_scopes_show_on_the_character() =>
        Assert.Equal([6, 7, 11, 14, 18, 21, 25], Enumerable.Range(0, 28).Where(slot => BattleHelper.IsModelType((CharEqpItemType)slot)));

    /// <summary>
    /// A switch counts by its position, and just the value 1 turns it on: in 0, 0, 2, 1 the 2 is
    /// ignored and the fourth gives Metal. Missing switches are off, and a fifth one has no
    /// material.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1 }, "Wood")]
    [InlineData(new[] { 0, 0, 2, 1 }, "Metal")]
    [InlineData(new[] { 1, 1, 1, 1, 1 }, "Wood Stone Wall Metal")]
    public void Shots_pierce_the_materials_that_are_switched_on(int[] switches, string tags) =>
        Assert.Equal(tags, string.Join(' ', PenetrationRules.Tags(switches)));

    [Theory, InlineData(false), InlineData(true)]
    public void A_blast_throws_a_character_once_and_tells_only_its_player(bool isBot)
    {
        var battle = TestBattle.Training();
        var actor = (isBot ? battle.AddBot("bot") : battle.Player).Actor;
        var told = 0;
        EventCenter.register(Events.MSG_SELF_REPELLED, () => told++);

        actor.AddExplosionForce(actor.Transform.Position + Vector3.UnitX, 5);
        // The second blast comes while the first still throws him, so it must add neither a
        // MotionBlast nor another event.
        actor.AddExplosionForce(actor.Transform.Position + Vector3.UnitX, 5);

        var blast = Assert.Single(actor.SceneObject.GetAll<MotionBlast>());
        Assert.Equal((isBot ? 0 : 1, true, AgentActionFactory.AgentState.Repelled), (told, blast.startMotion, actor.AgentState));
        // MotionBlast removes itself on landing, which is also when the state has to be back at
        // Idle.
        TestBattle.RunUntil(() => actor.Get<MotionBlast>() == null, "his landing");
        Assert.Equal(AgentActionFactory.AgentState.Idle, actor.AgentState);
    }
}
