/*
 * Checks that the models on a character keep up with the equipment records behind them. Most tests
 * change a record in CharData or send a command, let the battle run so that models can load and be
 * mounted, and then look at renderers, bones and the weapon manager. Models arrive later than the
 * records that ask for them, so the order of changes and the waits between them are often the very
 * thing under test. Shrubs, scopes and guns are covered, including models that pass from one
 * wearer to the next.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public class EquipmentNodeTests
{
    /// <summary>
    /// Counts the mesh renderers that are running at the moment. Equal counts before and after show
    /// that no model was left standing in the scene.
    /// </summary>
    static int ShownThings() => Renderer.Running.ToArray().OfType<MeshRenderer>().Count();

    /// <summary>
    /// Makes an equipment record without an item in the world behind it, for writing straight into
    /// CharData. A second main gun needs the gun type with its weapon index; the plain record does
    /// for the other slots used here.
    /// </summary>
    static CharEqpItemBase Record(CharEqpItemType slot, int itemId, uint netId) => slot == CharEqpItemType.WeaponMain2
        ? new CharEqpItemGun { EqpType = slot, ItemID = itemId, NetID = netId, WeaponIndex = 1 }
        : new CharEqpItemBase { EqpType = slot, ItemID = itemId, NetID = netId };

    [Theory]
    [InlineData(CharEqpItemType.WeaponMain2, Shooter.Submachine), InlineData(CharEqpItemType.WeaponMain1_Scope, Shooter.Scope4x)]
    [InlineData(CharEqpItemType.Grenade, Shooter.Frag)]
    public void A_model_that_arrives_after_its_slot_was_emptied_goes_back(CharEqpItemType slot, int itemId)
    {
        var shooter = new Shooter();
        shooter.Take(Shooter.Rifle);
        // Taken with the rifle already shown, so only what the tested slot adds can change the
        // number.
        var shown = ShownThings();
        // Empties the pool so that the model has to be loaded anew. A pooled one could be there at
        // once, and the slot would not be empty before it arrives.
        PoolHelper.ClearAllPrefab();
        shooter.Player.CharData.ReplaceEqpData(Record(slot, itemId, netId: 9000));
        // Follows with no frame in between, so the record is gone by the time the model comes.
        shooter.Player.CharData.RemoveEqpData(slot);
        shooter.Battle.Run(0.5);
        Assert.Equal(shown, ShownThings());
        Assert.Equal((1, ScopeType.None, null), (shooter.Weapons.allWeaponCount, shooter.Weapons.GetCurWeaponScope(), shooter.Weapons.ActiveGrenade));
    }

    [Fact]
    public void Of_two_quick_scopes_the_second_is_mounted_and_counted()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.Player.CharData.ReplaceEqpData(Record(CharEqpItemType.WeaponMain1_Scope, Shooter.RedDot, netId: 9000));
        // Replaces the first record before its model can have been mounted. The later one has to
        // win, and the single child below shows that the red dot was not mounted beside it.
        shooter.Player.CharData.ReplaceEqpData(Record(CharEqpItemType.WeaponMain1_Scope, Shooter.Scope4x, netId: 9001));
        shooter.Battle.Run(0.5);
        Assert.Equal(ScopeType.Scope4x, shooter.Weapons.GetCurWeaponScope());
        Assert.Single(rifle.ScopePoint!.Children);
    }

    [Fact]
    public void Two_main_guns_change_places_with_their_scopes()
    {
        var shooter = new Shooter();
        var scoped = shooter.Take(Shooter.Rifle).NetId;
        // Given while the rifle is the only gun, so the scope is sure to go there.
        shooter.Battle.Give(shooter.Player, Shooter.Scope4x);
        var held = shooter.Take(Shooter.Submachine).NetId;
        shooter.Player.SyncNetComp.Cmd_BagSwitchWeapon(CharEqpItemType.WeaponMain2, scoped, CharEqpItemType.WeaponMain1);
        shooter.Battle.Run(0.5);

        var rifle = shooter.Weapons.GetWeaponBySyncType(CharEqpItemType.WeaponMain2)!;
        // The rifle has moved to the second place with its net id, and the submachine gun is still
        // the active one.
        Assert.Equal((scoped, held), (rifle.NetId, shooter.Weapons.GetActiveWeapon()!.NetId));
        // Compares the object itself: the scope that the parts list holds for the rifle must be
        // the one that hangs on it, and the only one there.
        Assert.Same(shooter.Weapons.m_ItemParts.GetWeaponSlot(WeaponPartType.Scope, scoped)!.transform, Assert.Single(rifle.ScopePoint!.Children));
    }

    [Fact]
    public void A_character_whose_gun_has_no_model_starts_all_the_same()
    {
        // Set before the battle begins, so that the gun's model address already leads nowhere when
        // the late player is built.
        ConfigOverrides.Add("Weapon.10105005.ModelUrl=Assets/GameAssets/Weapon/Lost.prefab");
        var battle = TestBattle.Survival();
        var guest = new Guest("session");
        guest.Join("late", null);
        var player = guest.Connection.PlayerObject!.Get<CharacterNetCore>()!;
        player.CharData.ReplaceEqpData(Record(CharEqpItemType.WeaponMain2, Shooter.Submachine, netId: 9000));
        // A start that waited for the model of each gun would never finish, so the two seconds are
        // the real check here.
        TestBattle.RunUntil(() => player.Actor.ClientHasLoadOver, "him to start", seconds: 2);
        Assert.Equal(0, player.Actor.m_WeaponsManger!.allWeaponCount);
        battle.Run(0.1);
        // Takes away the errors collected so far, since a model that can't be found is expected in
        // this test.
        GameWorld.TakeErrors();
    }

    [Fact]
    public void The_rounds_of_an_unwatched_strangers_gun_are_not_followed()
    {
        var battle = TestBattle.Survival();
        var stranger = battle.AddPlayer("stranger");
        battle.Begin();
        battle.Give(stranger, Shooter.Rifle);
        battle.Run(0.5);
        var gun = stranger.Actor.m_WeaponsManger!.GetWeaponBySyncType(CharEqpItemType.WeaponMain1)!;
        // Uses up one round by the stranger's command. The count on his gun model stays at 30
        // until the weapons are synced by hand, and then becomes 29.
        TestBattle.Command(stranger.ItemNetComp, "Cmd_UseAmmo", gun.NetId);
        battle.Run(0.1);
        Assert.Equal(30, gun.CurAmmo);
        stranger.Actor.m_WeaponsManger.SyncWeaponsController();
        Assert.Equal(29, gun.CurAmmo);
    }

    [Fact]
    public void Only_its_wearer_sees_through_a_shrub_and_none_of_it_through_his_sights()
    {
        const int Bush = 30400001;
        var battle = TestBattle.Survival();
        var stranger = battle.AddPlayer("stranger");
        battle.Begin();
        battle.Give(battle.Player, Bush);
        battle.Give(stranger, Bush);
        battle.Run(0.5);
        var own = ShrubOf(battle.Player);
        // His own shrub is faint but not gone, whereas a stranger's has no overrides and is drawn
        // as it is.
        Assert.InRange(own.Overrides!.GetColor("_Color").A, 0.01f, 0.5f);
        Assert.Null(ShrubOf(stranger).Overrides);

        battle.Player.Actor.SetRenderable(false);
        Assert.Equal(0, own.Overrides.GetColor("_Color").A);
        battle.Player.CharData.RemoveEqpData(CharEqpItemType.Special);
        battle.Run(0.1);
        // The renderer has to be handed back with no trace of its wearer: stopped, without a
        // colour of its own and opaque again, or the next one to wear it would look wrong.
        Assert.True(own is { IsRunning: false, Overrides: null, Material.Kind.Blend: EBlend.Opaque });

        static MeshRenderer ShrubOf(CharacterNetCore player) =>
            player.Actor.CharBone.GetBone(CharacterBonePartType.Footsteps)!.SceneObject.GetInChildren<MeshRenderer>()!;
    }

    [Fact]
    public void A_shrub_is_worn_in_place_of_clothes()
    {
        const int Bush = 30400001, Suit = 50100001;
        var battle = TestBattle.Training();
        var data = battle.Player.CharData;
        data.avatartProjectDic[data.curUseIndex] = [Suit];
        battle.Give(battle.Player, Bush);
        Assert.DoesNotContain(Suit, battle.Player.Actor.combineAvatarAndEquip());
        // The suit was never taken out of the outfit, only left out of the combination, so it
        // returns with no further change once the shrub is gone.
        data.RemoveEqpData(CharEqpItemType.Special);
        Assert.Contains(Suit, battle.Player.Actor.combineAvatarAndEquip());
    }

    [Fact]
    public void Shots_wear_a_shrub_down_until_everybody_sees_him_without_it()
    {
        const int Bush = 30400001;
        // A durability that doesn't divide evenly: each shot takes 10, so 15 falls to 5 and the
        // second shot uses up the rest.
        ConfigOverrides.Add($"Battle_Bag.{Bush}.Durability=15");
        var field = new Field(settings: []);
        // A second shrub after the first was shot to pieces has to start at the full 15 and be
        // shown again.
        for (var bush = 0; bush < 2; bush++)
        {
            field.Battle.Give(field.Other, Bush);
            field.Battle.Run(0.3);
            for (var shot = 0; shot < 2; shot++)
            {
                Assert.Equal(15 - 10 * shot, field.Other.CharData.GetEqpData<CharEqpItemArmor>(CharEqpItemType.Special)!.Durability);
                Assert.NotNull(Shown());
                field.Other.SyncNetComp.TakeDamage(field.Other.Transform.Position, DamagePart.Body, field.Player.NetId, Shooter.Rifle, 1);
                field.Battle.Run(0.1);
            }
            Assert.Null(field.Other.CharData.GetEqpDataOrin(CharEqpItemType.Special));
            Assert.Null(Shown());
        }

        // Of two, one is worn and the other in his bag, and they can change places.
        uint[] bushes = [field.Battle.Give(field.Other, Bush).NetId, Items.Goods.Lay(Bush, field.Other.Transform.Position).NetId];
        // The shrub at index 0 is worn from the start and the one at index 1 lies at his feet. The
        // first pass therefore takes one from the ground, and the second fetches the other back
        // out of the bag.
        foreach (var (worn, spare) in ((int, int)[])[(1, 0), (0, 1)])
        {
            TestBattle.Command(field.Other.SyncNetComp, "Cmd_TakeSpecialItem", bushes[worn], CharEqpItemType.Special);
            field.Battle.Run(0.2);
            Assert.Equal(bushes[worn], field.Other.CharData.GetEqpDataOrin(CharEqpItemType.Special)!.NetID);
            // He may ask to take off one that has given way meanwhile.
            TestBattle.Command(field.Other.SyncNetComp, "Cmd_DisTakeSpecialItem", bushes[spare], CharEqpItemType.Special);
            Assert.Equal(bushes[spare], Assert.Single(field.Other.CharDataOwner.bagItemData).NetID);
            Assert.NotNull(Shown());
        }

        // The model of the one that he takes off is the next wearer's.
        field.Other.CharData.RemoveEqpData(CharEqpItemType.Special);
        field.Battle.Run(0.2);
        // The other player comes first and may receive the model just given back, so the former
        // wearer needs a different one. If he still held on to the old one, both would show the
        // same renderer.
        foreach (var wearer in (CharacterNetCore[])[field.Player, field.Other])
        {
            field.Battle.Give(wearer, Bush);
            field.Battle.Run(0.3);
        }
        Assert.NotNull(Shown());
        Assert.NotNull(ShownOn(field.Player));
        Assert.NotSame(Shown(), ShownOn(field.Player));

        MeshRenderer? Shown() => ShownOn(field.Other);

        static MeshRenderer? ShownOn(CharacterNetCore wearer) => wearer.Actor.CharBone.GetBone(CharacterBonePartType.Footsteps)!.SceneObject.GetInChildren<MeshRenderer>();
    }

    [Fact]
    public void A_muzzle_that_is_taken_off_leaves_the_iron_sights_folded_below_the_scope()
    {
        var shooter = new Shooter();
        var gun = shooter.Take(Shooter.Rifle);
        shooter.Battle.Give(shooter.Player, Shooter.Scope4x);
        shooter.Battle.Run(0.5);
        // The count with the scope alone. A part of the gun that came back wrongly with the
        // muzzle's removal would raise it.
        var shown = Shown();
        shooter.Battle.Give(shooter.Player, Items.Goods.Compensator);
        shooter.Battle.Run(0.5);
        shooter.Player.ItemNetComp.UnEqpSlotToBag(CharEqpItemType.WeaponMain1_Muzzle);
        shooter.Battle.Run(0.5);
        Assert.Equal(shown, Shown());

        int Shown() => gun.transform!.SceneObject.GetAllInChildren<MeshRenderer>().Count;
    }

    [Fact]
    public void Weapons_move_to_the_hands_of_a_suit_and_back()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        var data = shooter.Player.CharData;
        foreach (var outfit in (int[][])[[50100001], []])
        {
            // Read before the outfit changes, as the gun has to end up under another parent both
            // on the way into the suit and on the way out.
            var oldHand = rifle.transform!.Parent;
            data.avatartProjectDic[data.curUseIndex] = outfit;
            shooter.Battle.Run(0.5);
            Assert.NotSame(oldHand, rifle.transform.Parent);
            Assert.True(rifle.transform.IsBelow(shooter.Actor.Transform.Find("avatarRoot/avatar")!));
        }

        Input.FeedKey(EKey.MouseRight, true);
        shooter.Battle.Run(0.7);
        // Changes clothes while he aims. The gun must stay on the aiming node and not be pulled to
        // the new hands until the button is released.
        data.avatartProjectDic[data.curUseIndex] = [50100001];
        shooter.Battle.Run(0.5);
        Assert.Same(shooter.Actor.playerController!.m_WpNode, rifle.transform!.Parent);
        Input.FeedKey(EKey.MouseRight, false);
        shooter.Battle.Run(0.5);
        Assert.True(rifle.transform.IsBelow(shooter.Actor.Transform.Find("avatarRoot/avatar")!));
    }
}
