/*
 * Compares the texts on cards with what happens in a battle, so that a wrong table value, text or
 * effect shows up. Digits pulls the numbers out of a skill's text, and the skill's entry in
 * promises gets them along with a CardStage, on which it measures the effect. The other tests walk
 * the item table and measure attachments, armour and medicine in the same spirit. Stages are
 * reused, so Reset has to come before each trial. Failures are gathered in a list and asserted
 * once at the end, so one bad row does not hide the rest.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

/// <summary>
/// Plays every passive skill of the table, twice, and compares what it does with the numbers on its card. A new row needs
/// an expectation here.
/// </summary>
public sealed partial class EveryCardTests
{
    /// <summary>
    /// Serves both as the bird's key in promises and as the buff that the Shadow entry gives to the
    /// player.
    /// </summary>
    const int Bird = 60121013;

    /// <summary>What a card promises, by its row of RoleSkills. The numbers are those of its text, in their order.</summary>
    static readonly Dictionary<int, Action<CardStage, double[]>> promises = new()
    {
        // Quick hands
        [60121001] = static (stage, numbers) => stage.Changes(-numbers[0], () => [stage.SecondsToReload(CardStage.Rifle), stage.SecondsToReload(Const.MGLId)]),
        // Steady shoulder
        [60121002] = static (stage, numbers) => stage.Changes(-numbers[0], () => [stage.Kick(CardStage.Rifle), stage.Kick(CardStage.Sniper)]),
        // Medic
        [60121003] = static (stage, numbers) => stage.Changes(-numbers[0], () => [stage.SecondsToUse(Arena.Bandage), stage.SecondsToUse(IcedBanana)]),
        // Thick skin
        [60121004] = static (stage, numbers) => stage.Changes(-numbers[0], () => [.. stage.FromEach(CardStage.Smg), .. stage.FromEach(CardStage.Pistol)]),
        // Deep pockets
        [60121005] = static (stage, numbers) => stage.Adds(numbers[0], () => [BagModel.Instance.GetBagTotalBear(), Capacity(stage)]),
        // Hunter
        [60121006] = static (stage, numbers) =>
        {
            stage.Give();
            // A fresh victim for each kill, so the reward is seen to come more than once.
            foreach (var victim in stage.Newcomers())
            {
                // Health is put back to 50 before each kill, so the reward is not cut off at full
                // health and a second one can be told from the first.
                stage.Data.SetCurrentHealth(50);
                stage.Kill(victim);
                Assert.Equal(50 + numbers[0], stage.Data.currentHealth);
            }
        },
        // Runner
        [60121007] = static (stage, numbers) => stage.Changes(numbers[0], stage.Speeds),
        // Gas mask
        [60121010] = static (stage, numbers) => InPoison(stage, () => stage.Changes(-numbers[0], () =>
        {
            // The poison is already working, because InPoison runs this whole comparison inside
            // it. Only the starting health has to be restored.
            stage.Data.SetCurrentHealth(100);
            stage.Battle.Run(10);
            return [100 - stage.Data.currentHealth];
        })),
        // Inspiration
        [60121011] = static (stage, numbers) => stage.Changes(-numbers[0], () =>
        {
            // The server, too, has to be ready.
            stage.Battle.Run(2);
            HudRig.Tap(EKey.Q);
            var start = Time.Now;
            // Makes sure that the press really used the skill. Were it still ready, the wait below
            // would end at once and measure nothing.
            Assert.False(SkillField.SkillOf(stage.Player).checkSkillReady());
            TestBattle.RunUntil(SkillField.SkillOf(stage.Player).checkSkillReady, "the skill", seconds: 20);
            return [Time.Now - start];
        }),
        // Bandolier
        [60121012] = static (stage, numbers) => stage.Adds(numbers[0], () => ((int[])[CardStage.Rifle, CardStage.Smg]).Select(gun =>
        {
            // The time is thrown away here: the reload is done for the number of rounds that it
            // leaves in the gun.
            stage.SecondsToReload(gun);
            return (double)stage.Rounds;
        })),
        // Blast expert
        [60801001] = static (stage, _) =>
        {
            const int Cluster = 10401002;
            stage.Give();
            for (var frag = 1; frag <= 2; frag++)
            {
                // The second frag must turn as well, though the bag already holds one of the other
                // kind: the counts go from (1, 0) to (2, 0).
                stage.Battle.Give(stage.Player, Arena.Frag, count: 1);
                Assert.Equal((frag, 0), (stage.Player.Stacks(Cluster).Sum(), stage.Player.Stacks(Arena.Frag).Sum()));
            }
        },
        // Shadow
        [60801502] = static (stage, _) =>
        {
            var shots = 0;
            // Counts the map sectors marked for gunfire and ignores other sounds. It is set to
            // zero before each shot, so every shot is judged alone.
            EventCenter.register(Events.MSG_UPDATE_MAP_AUDIO_TIPS, (sectors, kind) => shots += kind == MapAudioType.FIRE ? sectors.Count : 0);
            foreach (var enemy in stage.Enemies)
            {
                // Without the card the shot must appear once, which shows that the listener works.
                // Only then does the silence with the card mean anything.
                foreach (var isHidden in (bool[])[false, true])
                {
                    shots = 0;
                    if (isHidden) stage.Give(enemy);
                    Arena.Send(enemy, "Cmd_FireEffect", 1);
                    stage.Battle.Run(0.2);
                    Assert.Equal(isHidden ? 0 : 1, shots);
                }
            }
            // By now every enemy has the card, so the player's own bird must find nobody.
            stage.Player.Buffer.ServerDoAddBuffer(Bird);
            stage.UseBuffSkill();
            Assert.Empty(stage.Data.playerSeeDic);
        },
        // Scout bird
        [Bird] = static (stage, numbers) =>
        {
            stage.Give();
            const int Start = -35;
            stage.Battle.Place(stage.Player, Playground.InWorld(new(0, 0, Start)));
            // Two metres beyond the bird's reach, counted from the player. The other enemies stay
            // where they are and must be seen, which separates reach from a bird that sees nobody.
            stage.Battle.Place(stage.Enemies[1], Playground.InWorld(new(0, 0, Start + (float)numbers[0] + 2)));
            stage.UseBuffSkill();
            AssertSeen(stage, true, false, true);
            // Two metres inside the reach now, while the bird is still in the air, so he must be
            // noticed without a second use.
            stage.Battle.Place(stage.Enemies[1], Playground.InWorld(new(0, 0, Start + (float)numbers[0] - 2)));
            // Stops shortly before the time on the card is over, and the 4 seconds further down go
            // past it. This brackets the duration from both sides.
            stage.Battle.Run(numbers[1] - 1.5);
            AssertSeen(stage, true, true, true);
            stage.Battle.Run(4);
            AssertSeen(stage, false, false, false);
        },
        // Venom darts
        [60121014] = static (stage, _) =>
        {
            stage.Give();
            foreach (var enemy in stage.Enemies)
            {
                // The health right after the bullet. What is missing beyond this 2.5 seconds later
                // is the poison's work: at least 10 points, but not his life.
                var health = 100 - stage.Loss(enemy, stage.Player, CardStage.Pistol);
                stage.Battle.Run(2.5);
                Assert.InRange(enemy.CharDataOwner.currentHealth, 1, health - 10);
            }
        },
        // Duellist
        [60121015] = static (stage, numbers) => stage.Changes(numbers[0], () => stage.ToEach(CardStage.Pistol)),
        // Marksman
        [60121016] = static (stage, numbers) => stage.Changes(-numbers[0], () => [.. Spreads(stage, CardStage.Marksman, EKey.W, EKey.MouseRight), .. Spreads(stage, CardStage.Sniper, EKey.W, EKey.MouseRight)]),
        // Hip shooter
        [60121017] = static (stage, numbers) => stage.Changes(-numbers[0], () => [stage.Kick(CardStage.Smg), stage.Kick(CardStage.Shotgun)]),
        // Duck and load
        [60121018] = static (stage, numbers) =>
        {
            stage.TurnRound();
            // The card names two numbers, the first for hits on the head and the second for the
            // body. Both are measured while a reload is under way.
            foreach (var (part, number) in ((CharacterBonePartType, double)[])[(CharacterBonePartType.Head, numbers[0]), (CharacterBonePartType.Spine, numbers[1])])
                stage.Changes(-number, () => While(stage, () => HudRig.Tap(EKey.R, thenSeconds: 0.3), () => stage.FromEach(CardStage.Rifle, part)));
        },
        // Fresh air
        [60121019] = static (stage, numbers) => InPoison(stage, () => stage.Changes(numbers[0], stage.Speeds)),
        // Treasure nose
        [60121020] = static (stage, _) =>
        {
            // The box is there before the card is given, so the effect must reach things that
            // already exist.
            var box = stage.PutBox();
            stage.Give();
            foreach (var key in (EKey[])[EKey.C, EKey.Z])
            {
                // The first tap of a key lowers him and the second brings him up again. The box is
                // drawn through walls only while he is down, and this must hold for both keys.
                foreach (var isLow in (bool[])[true, false])
                {
                    HudRig.Tap(key, thenSeconds: 1.5);
                    Assert.Equal(isLow, box.ModelRenderer!.SharedMaterial!.Kind.IgnoresDepth);
                }
            }
        },
        // Slippery
        [60121021] = static (stage, numbers) => stage.Changes(-numbers[0], () =>
        {
            // The keys stay down until this function returns, so he is running during all the
            // hits.
            using var _ = stage.Holding(EKey.W, EKey.LeftShift);
            return stage.FromEach(CardStage.Rifle);
        }),
        // Tracker
        [60121022] = static (stage, numbers) =>
        {
            stage.Give();
            stage.Loss(stage.Enemies[0], stage.Player, CardStage.Rifle);
            // Loss takes the victim first and the shooter second. So the tracker here is hit by
            // the second enemy and hits the other two, and all three must show.
            stage.Loss(stage.Player, stage.Enemies[1], CardStage.Rifle);
            stage.Loss(stage.Enemies[2], stage.Player, CardStage.Rifle);
            AssertSeen(stage, true, true, true);
            stage.Battle.Run(numbers[0]);
            AssertSeen(stage, false, false, false);
        },
        // Adrenaline
        [60121023] = static (stage, numbers) =>
        {
            foreach (var enemy in stage.Enemies)
            {
                stage.Changes(numbers[0], () =>
                {
                    // The hit is part of the measurement, since it is what sets the card off. The
                    // speed is read right after it.
                    stage.Loss(stage.Player, enemy, CardStage.Rifle);
                    return [stage.Speed()];
                });
                stage.Give();
                var usual = stage.Data.StandRunSpeed;
                stage.Loss(stage.Player, enemy, CardStage.Rifle);
                stage.Battle.Run(numbers[1] - 1);
                // A second hit must not prolong the effect. With 5 seconds on the card the hits
                // come at 0 and 4: at 4.6 he is still faster, and at 5.1 he must be back to his
                // usual speed.
                stage.Loss(stage.Player, enemy, CardStage.Rifle);
                stage.Battle.Run(0.6);
                Assert.NotEqual(usual, stage.Data.StandRunSpeed);
                stage.Battle.Run(0.5);
                Assert.Equal(usual, stage.Data.StandRunSpeed, 0.01);
                // The card comes off, so the comparison for the next enemy starts without it.
                stage.Take();
            }
        },
        // Lunch break
        [60121024] = static (stage, numbers) =>
        {
            // A bandage and a banana both have to count as a meal, with the same reduction.
            foreach (var food in (int[])[Arena.Bandage, IcedBanana])
            {
                stage.Changes(-numbers[0], () => While(stage, () =>
                {
                    stage.Data.SetCurrentHealth(50);
                    stage.Player.SyncNetComp.Cmd_UseItem(stage.Player.Stuff(food, 1).NetID);
                    // Gives the use time to begin, since While checks right afterwards that he is
                    // busy.
                    stage.Battle.Run(0.2);
                }, () => stage.FromEach(CardStage.Rifle)));
            }
        },
        // Grit
        [60121025] = static (stage, numbers) =>
        {
            stage.Give();
            foreach (var enemy in stage.Enemies)
            {
                // Energy piles up from one enemy to the next, so the gain of a single hit is a
                // difference and not the total.
                var energy = stage.Data.curEnergy;
                stage.Loss(stage.Player, enemy, CardStage.Rifle);
                Assert.Equal(numbers[0], stage.Data.curEnergy - energy, 0.2);
            }
        },
        // Tinker
        [60121026] = static (stage, numbers) => stage.Adds(numbers[0], () =>
        {
            var (helmet, armor) = (Wear(stage.Player, Arena.Helmet), Wear(stage.Player, Arena.Armor));
            // Both pieces are set to 40 before each hit, so the results are what that hit leaves.
            // The ToList makes the shots happen inside this measurement and not whenever the
            // sequence is read.
            return stage.Enemies.SelectMany(enemy =>
            {
                (helmet.Durability, armor.Durability) = (40, 40);
                stage.Loss(stage.Player, enemy, CardStage.Rifle);
                return (double[])[helmet.Durability, armor.Durability];
            }).ToList();
        }),
        // Top form
        [60121027] = static (stage, numbers) =>
        {
            // The share of damage that the enemies' armour stops, and the part of it that the
            // rifle gets through anyway.
            const float ArmorRate = 0.25f, Piercing = 0.05f;
            // Durability far above what the shots can use up, so the armour's share stays the same
            // throughout.
            foreach (var enemy in stage.Enemies) Wear(enemy, Arena.Armor).Durability = 1000;
            stage.Give();
            foreach (var isWell in (bool[])[true, false])
            {
                stage.Data.SetCurrentHealth(90);
                // The change goes through HPModify, so it counts as healing or hurting: 90 + 10 is
                // full health, 90 - 1 is not.
                if (isWell) stage.Data.HPModify(10, 0, BattleDamageType.None, DamagePart.Body);
                else stage.Data.HPModify(-1, 0, BattleDamageType.None, DamagePart.Body);
                // The card's percentage is taken off the armour's share. If it were 10, full
                // health would give 1 - (0.25 - 0.05 - 0.10) = 0.90 of the damage and 0.80
                // otherwise. The maximum keeps armour from ever adding damage.
                var left = 1 - Math.Max(0, ArmorRate - Piercing - (isWell ? numbers[1] / 100 : 0));
                // The tolerance of about one point allows for damage in whole numbers.
                Assert.All(stage.ToEach(CardStage.Rifle), loss => Assert.Equal(CardStage.Damage * left, loss, 1.01));
            }
        },
        // Last stand
        [60121028] = static (stage, numbers) =>
        {
            foreach (var isEnough in (bool[])[true, false])
            {
                stage.Changes(isEnough ? numbers[1] : 0, () =>
                {
                    // The first number is health lost. If it were 70, the bonus must be there at
                    // 30 health and absent at 32, where the expected change is 0.
                    stage.Data.SetCurrentHealth((int)(100 - numbers[0] + (isEnough ? 0 : 2)));
                    return stage.ToEach(CardStage.Rifle);
                });
            }
        },
        // Run and gun
        [60121029] = static (stage, numbers) => stage.Changes(-numbers[0], () => [.. Spreads(stage, CardStage.Rifle, EKey.W), .. Spreads(stage, CardStage.Smg, EKey.W)]),
        // Charge
        [60121030] = static (stage, numbers) =>
        {
            stage.Give();
            foreach (var enemy in stage.Enemies)
            {
                stage.Hold(CardStage.Rifle);
                // Moves him to where he has room for the run. Return brings him back before the
                // next enemy.
                stage.Battle.Place(stage.Player, Playground.InWorld(new(-12, 0, -38)));
                using (stage.Holding(EKey.W, EKey.LeftShift)) stage.Battle.Run(numbers[0] + 0.6);
                // The shot comes before the second number of seconds is over, so the bonus must
                // have outlasted the end of the run.
                stage.Battle.Run(numbers[1] - 0.8);
                // The third number is in points, not percent. The first shot uses it up, so the
                // second must do plain damage.
                Assert.Equal(CardStage.Damage + numbers[2], stage.Loss(enemy, stage.Player, CardStage.Rifle));
                Assert.Equal(CardStage.Damage, stage.Loss(enemy, stage.Player, CardStage.Rifle));
                stage.Return();
            }
        },
        // Lucky find
        [60121031] = static (stage, _) =>
        {
            // The first round has no card and must give nothing. It comes first because the card,
            // once given, stays for the other two.
            foreach (var (hasCard, kind) in ((bool, int)[])[(false, CardStage.Jar), (true, CardStage.Jar), (true, CardStage.DragonBox)])
            {
                if (hasCard) stage.Give();
                var box = stage.PutBox(kind);
                stage.Hold(CardStage.Rifle);
                // Shoots until something drops or the box breaks. Nine shots are the limit, so a
                // box that does neither ends in a failed assertion and not in an endless loop.
                for (var shot = 0; shot < 9 && box.BoxDatas.Length == 0 && box.IsAlive(); shot++)
                {
                    stage.Battle.Shoot(stage.Player, CardStage.Rifle, box.Transform.Position + Vector3.UnitY * 0.3f, range: 30);
                    stage.Battle.Run(0.1);
                }
                Assert.Equal(hasCard, box.BoxDatas.Length > 0);
                stage.Battle.Run(3);
            }
        },
        // Acrobat
        [60121032] = static (stage, numbers) => stage.Changes(-numbers[0], () => [.. Spreads(stage, CardStage.Pistol, EKey.Space), .. Spreads(stage, CardStage.Shotgun, EKey.Space)]),
        // Iron stomach
        [60121033] = static (stage, _) =>
        {
            const int VenomDarts = 60121014;
            stage.Give();
            foreach (var enemy in stage.Enemies)
            {
                enemy.Buffer.ServerDoAddBuffer(VenomDarts);
                stage.Loss(stage.Player, enemy, CardStage.Pistol);
                // The whole list is compared, so any poison beside the card and the sprint would
                // show.
                Assert.Equal([stage.Card, SkillField.SprintBuff], stage.Player.Buffer.bufferList);
                // Taken away so that the next enemy's hit has to bring the sprint anew and cannot
                // pass on a leftover one.
                stage.Player.Buffer.ServerDoRemoveBuffer(SkillField.SprintBuff);
            }
        },
        // Guardian
        [60121034] = static (stage, numbers) =>
        {
            stage.TurnRound();
            stage.ArmEnemies(CardStage.Rifle);
            foreach (var part in (CharacterBonePartType[])[CharacterBonePartType.Head, CharacterBonePartType.Spine])
            {
                stage.Changes(-numbers[0], () =>
                {
                    stage.Battle.Place(stage.Mate, stage.Player.Transform.Position - Vector3.UnitX);
                    // He has to be down for a rescue, and he is felled again for each measurement,
                    // because the rescue at its end puts him on his feet.
                    Arena.Fell(stage.Mate, by: stage.Enemies[2]);
                    stage.Battle.Run(0.4);
                    HudRig.Tap(EKey.F, thenSeconds: 0.4);
                    // Checked before and after the shots: the card counts only during a rescue, so
                    // the losses would mean nothing if a hit had broken it off.
                    Assert.True(stage.Player.StateComp.CheckCurSubState(ESubStateType.Rescue));
                    var losses = stage.FromEach(CardStage.Rifle, part);
                    Assert.True(stage.Player.StateComp.CheckCurSubState(ESubStateType.Rescue));
                    TestBattle.RunUntil(() => stage.Mate.StateComp.CheckCurState(EStateType.Alive), "the rescue", seconds: 15);
                    stage.Battle.Run(0.5);
                    return losses;
                });
            }
        },
        // Sturdy. Medicine heals the rest, too.
        [60121035] = static (stage, numbers) => stage.Adds(numbers[0], () =>
        {
            const int MedicalCase = 40300003;
            // Far more than anyone can have, so health stops at his maximum, whatever the card
            // makes of it.
            stage.Data.HPModify(1000, 0, BattleDamageType.None, DamagePart.Body);
            // Starts 5 points below the maximum just found. If medicine stopped at the usual
            // limit, the result would fall short of the card's addition.
            stage.SecondsToUse(MedicalCase, stage.Data.currentHealth - 5);
            return [stage.Data.currentHealth];
        }),
        // Standard bearer
        [60121036] = static (stage, numbers) =>
        {
            // The second number is the percentage and the first the distance in metres. His own
            // reload is compared here, his mate's further down.
            stage.Changes(-numbers[1], () => [stage.SecondsToReload(CardStage.Rifle)]);
            stage.Give();
            // One metre inside the reach and one outside. Inside, the mate gets the change as a
            // fraction, -0.2 for 20 percent, and outside it must be gone again.
            foreach (var metres in (double[])[numbers[0] - 1, numbers[0] + 1])
            {
                stage.Battle.Place(stage.Mate, stage.Player.Transform.Position - Vector3.UnitX * (float)metres);
                stage.Battle.Run(0.5);
                Assert.Equal(metres < numbers[0] ? -numbers[1] / 100 : 0, stage.Mate.CharDataOwner.GetWeaponReloadTimeChange(WeaponType.Assault), 3);
            }
        },
        // Gardener
        [60121037] = static (stage, _) =>
        {
            stage.Give();
            foreach (var victim in stage.Newcomers())
            {
                stage.Kill(victim);
                Assert.Equal(Goods.Bush, stage.Player.In(CharEqpItemType.Special));
                // With the place empty again, the next kill must bring another bush.
                stage.Player.CharData.RemoveEqpData(CharEqpItemType.Special);
            }
        },
        // Deep cut
        [60121038] = static (stage, numbers) => AfterEachBlow(stage, numbers[0], enemy =>
        {
            // Tries to use a bandage and reports suffering when the use does not begin. The
            // attempt is cancelled afterwards, because AfterEachHit asks several times and each
            // try needs free hands.
            enemy.CharDataOwner.SetCurrentHealth(50);
            Arena.Send(enemy, "Cmd_UseItem", enemy.Stuff(Arena.Bandage, 1).NetID);
            GameWorld.RunFrames(3);
            var heals = enemy.StateComp.CheckCurSubState(ESubStateType.UseItem);
            Arena.Send(enemy, "Cmd_CancelAction", AgentActionFactory.AgentState.UseItem);
            return !heals;
        }),
        // Knuckle rap
        [60121039] = static (stage, numbers) => AfterEachBlow(stage, numbers[0], enemy => stage.Loss(stage.Player, enemy, CardStage.Rifle) == 0),
        // Bell ringer
        [60121040] = static (stage, numbers) => AfterEachHit(stage, CardStage.Sniper, numbers[0], static enemy => enemy.CharDataOwner.isBaffleControl),
        // Itching powder
        [60121041] = static (stage, numbers) => AfterEachHit(stage, CardStage.Bow, numbers[0], static enemy => enemy.Buffer.CheckHasBufferServer(Twitchy)),
        // Blink
        [60121208] = static (stage, numbers) =>
        {
            stage.Give();
            var from = stage.Player.Transform.Position;
            stage.UseBuffSkill();
            Assert.Equal(numbers[0], Vector3.Distance(from, stage.Player.Transform.Position), 0.1);
        },
        // Sprint
        [60201001] = static (stage, numbers) =>
        {
            // The speed before the skill, the base of the ratio here and the value he must return
            // to after the second number of seconds.
            var usual = stage.Speed();
            HudRig.Tap(EKey.Q, thenSeconds: 0.3);
            Assert.Equal(1 + numbers[0] / 100, stage.Speed() / usual, 0.016);
            stage.Battle.Run(numbers[1]);
            Assert.Equal(usual, stage.Speed(), 0.1);
        },
        // Shield
        [60201002] = static (stage, numbers) =>
        {
            stage.ArmEnemies(CardStage.Rifle);
            HudRig.Tap(EKey.Q, thenSeconds: 1);
            var stopped = 0;
            // Counts the shots that do no harm, from each enemy in turn. A shield of 50 against 20
            // a shot would stop three, the last on its final 10 points, as 50 / 20 rounded up
            // says. The assertion ends the loop if the shield never breaks.
            for (; stage.Loss(stage.Player, stage.Enemies[stopped % 3], CardStage.Rifle) == 0; stopped++) Assert.True(stopped < 9);
            // The shot that breaks it does no more.
            Assert.Equal(Math.Ceiling(numbers[0] / CardStage.Damage), stopped);
        },
        // Smelly shoes
        [60201003] = static (stage, _) =>
        {
            HudRig.Hold(EKey.Q);
            stage.Battle.Run(1);
            // While the key is held the aim is marked by this object. Its place is read before the
            // release, so that everybody can be put there.
            var goal = Scenes.FindObject("Warning")!.Transform.Position;
            foreach (var (index, each) in ((CharacterNetCore[])[stage.Mate, .. stage.Enemies]).Index()) stage.Battle.Place(each, goal + new Vector3(index - 1.5f, 0, 1));
            HudRig.Hold(EKey.Q, isDown: false);
            TestBattle.RunUntil(() => stage.Mate.Buffer.CheckHasBufferServer(SkillField.SprintBuff), "the stench", seconds: 6);
            stage.Battle.Run(0.2);
            // The whole lists are compared: enemies get the poison and nothing else, and the mate
            // the sprint without the poison.
            Assert.All(stage.Enemies, static enemy => Assert.Equal([SkillField.PoisonBuff], enemy.Buffer.bufferList));
            Assert.Equal([SkillField.SprintBuff], stage.Mate.Buffer.bufferList);
            stage.Battle.Run(9);
        },
        // Updraft. A human is lifted by his own client.
        [60203001] = static (stage, _) =>
        {
            HudRig.Tap(EKey.Q, thenSeconds: 1);
            // Only those whom this process moves can be checked for height, the player and the
            // bots.
            CharacterNetCore[] lifted = [stage.Player, .. stage.Bots];
            foreach (var (index, bot) in stage.Bots.Index()) stage.Battle.Place(bot, Playground.InWorld(new(index - 0.5f, 0, 0)));
            foreach (var each in lifted) TestBattle.RunUntil(() => each.Transform.Position.Y > Playground.InWorld(new(0, 4, 0)).Y, "the lift", seconds: 4);
            stage.Battle.Run(16);
        },
        // Portal
        [60203002] = static (stage, _) =>
        {
            foreach (var (index, each) in stage.Everybody.Index()) stage.Battle.Place(each, Playground.InWorld(new(0.3f * index, 0, 0.8f)));
            // The ToList is needed: a lazy sequence would be worked out only after the journey,
            // and every difference would be zero.
            var before = stage.Everybody.Select(MetresToGoal).ToList();
            HudRig.Tap(EKey.Q, thenSeconds: 8);
            // Each one must have come 90 to 200 metres closer to the middle of the safe area, so a
            // jump in any other direction fails.
            Assert.All(before.Zip(stage.Everybody.Select(MetresToGoal)), static way => Assert.InRange(way.First - way.Second, 90, 200));
            stage.Battle.Run(12);

            static float MetresToGoal(CharacterNetCore player) => Maths.LevelDistance(player.Transform.Position, BotBattle.Circle.SafeArea.Position);
        },
        // Camouflage
        [60204001] = static (stage, numbers) =>
        {
            HudRig.Tap(EKey.Q, thenSeconds: 1);
            Assert.Equal(Goods.SummonedBush, stage.Player.In(CharEqpItemType.Special));
            // Counted from the tap, this is the full number of seconds, and the bush must still be
            // there. One second later the place must be empty.
            stage.Battle.Run(numbers[0] - 1);
            Assert.Equal(Goods.SummonedBush, stage.Player.In(CharEqpItemType.Special));
            stage.Battle.Run(1);
            Assert.Equal(0, stage.Player.In(CharEqpItemType.Special));
        },
    };

    const int IcedBanana = 40402005, Twitchy = 60130008;

    [Fact]
    public void Every_skill_does_what_its_card_says_and_the_second_time_too()
    {
        var broken = new List<string>();
        var passive = Configs.RoleSkills.Values.Where(static row => row.IsActSkill == 0).ToList();
        // The passive skills can share a stage, since each is given and taken as a buff during
        // play.
        Play(new CardStage(), passive);
        // An active skill is chosen when the stage is made, so each gets a stage of its own, with
        // the buff of the first level that carries the same name.
        foreach (var row in Configs.RoleSkills.Values.Except(passive))
            Play(new CardStage(Configs.SkillLevel.Values.First(level => level.SkillNameKey == row.SkillNameKey).BuffId), [row]);
        Assert.True(broken.Count == 0, string.Join('\n', broken));

        void Play(CardStage stage, List<Configs.RoleSkillsItem> rows)
        {
            foreach (var row in rows) Try(stage, row);
            // The battle is left before the next stage is made.
            stage.Battle.Leave();
        }

        void Try(CardStage stage, Configs.RoleSkillsItem row)
        {
            var text = LanguageUtil.GetLanguageByKey(row.SkillInfoKey);
            // Digits leaves out signs and percent marks, so each promise has to know which way its
            // number goes. The invariant culture makes 0.5 read the same on every machine.
            var numbers = Digits().Matches(text).Select(static match => double.Parse(match.Value, CultureInfo.InvariantCulture)).ToArray();
            stage.Card = row.BuffId;
            // The second round finds what the first one leaves behind or uses up for good.
            for (var time = 1; time <= 2; time++)
            {
                try
                {
                    stage.Reset();
                    // A row without an expectation fails with a plain message in place of a
                    // missing key.
                    Assert.True(promises.ContainsKey(row.Id), "Nobody tries it.");
                    promises[row.Id](stage, numbers);
                }
                catch (Exception error)
                {
                    // Any error ends up in the list, and the row's second round is skipped. The
                    // next row still gets its turn.
                    broken.Add($"{row.Id} {LanguageUtil.GetLanguageByKey(row.SkillNameKey)}, “{text}”, time {time}: {error}");
                    return;
                }
            }
        }
    }

    [Fact]
    public void Every_attachment_does_what_its_card_says()
    {
        const int Scope2x = 20102003;
        var stage = new CardStage();
        var broken = new List<string>();
        foreach (var part in Configs.Battle_Bag.Values.Where(static row => Configs.Slot_Properties.ContainsKey(row.Id)))
        {
            // One gun is enough for each part, the first whose slots take it.
            var gun = Configs.Weapon_Slot.Values.First(gun => FitsOn(gun, part.Id)).Id;
            foreach (var key in (int[])[part.Attribute1Key, part.Attribute2Key, part.Attribute3Key])
            {
                // A usable text has the form "-20%|Recoil": a value, a bar and what it changes.
                // Texts of another form, or with a value that holds no number, promise nothing
                // measurable and are passed over.
                if (LanguageUtil.GetLanguageByKey(key).Split('|') is not [var value, var what] || (value != "" && !Digits().IsMatch(value))) continue;
                stage.Reset();
                var without = Measure(what, gun, []);
                var with = Measure(what, gun, [part.Id]);
                // Digits drops the minus, so the sign is taken from the first character. An empty
                // value counts as 0, which is enough where only more or less is asked.
                var number = value == "" ? 0 : double.Parse(Digits().Match(value).Value, CultureInfo.InvariantCulture) * (value[0] == '-' ? -1 : 1);
                // Rounds need only grow, zoom is a plain factor, and shots through wood are a
                // share of full damage where there was none before. The rest are changes in
                // percent: 1.0 becoming 0.8 is -20, give or take the tolerance.
                var isTrue = what switch
                {
                    "Rounds" => with > without,
                    "Zoom" => Math.Abs(with / without - number) < 0.02,
                    "Behind wood" => without == 0 && Math.Abs(with / CardStage.Damage * 100 - number) < 1.5,
                    _ => Math.Abs((with / without - 1) * 100 - number) < (what == "Scope speed" ? 6 : 2),
                };
                if (!isTrue) broken.Add($"{part.Name}: {value} {what}, but {without:0.000} became {with:0.000}.");
            }
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));

        double Measure(string what, int gun, int[] parts)
        {
            CardStage.LayDownGuns(stage.Player);
            // What was on the last gun has come off it.
            stage.Data.RemoveAllBagData();
            stage.Hold(gun);
            // Given in both measurements, so that there is a scope to aim through and the part
            // under test makes the only difference.
            if (what == "Scope speed") stage.Battle.Give(stage.Player, Scope2x);
            foreach (var part in parts) stage.Battle.Give(stage.Player, part);
            switch (what)
            {
                case "Recoil" or "Recoil up": return stage.Kick(gun, shots: 5);
                case "Recoil aside": return stage.Kick(gun, shots: 5, toTheSides: true);
                // The card speaks of speed, so the time is turned over: less time gives a larger
                // number. Scope speed does the same.
                case "Recovery": return 1 / stage.SecondsToRecover(gun);
                case "Spread": return Spreads(stage, gun, EKey.W).Single();
                // As with a skill, so much less time.
                case "Reload speed": return 2 - stage.SecondsToReload(gun) / 2;
                case "Scope speed": return 1 / stage.Aim().Seconds;
                case "Zoom": return stage.Aim().Zoom;
                case "Rounds":
                    stage.SecondsToReload(gun);
                    return stage.Rounds;
                case "Behind wood":
                    // A thin board between the player and the enemy he shoots at. It is destroyed
                    // after the shot, or it would stand in the way of later measurements.
                    var board = Playground.Box(new(0, 1, 5), new(9, 3, 0.1f));
                    board.Tag = ETag.Wood;
                    var loss = stage.Loss(stage.Enemies[1], stage.Player, gun);
                    board.Destroy();
                    return loss;
                default: throw new ArgumentException(what);
            }
        }
    }

    [Fact]
    public void Every_helmet_and_armour_lessens_the_hits_that_its_card_names()
    {
        var stage = new CardStage();
        var broken = new List<string>();
        foreach (var piece in Configs.Battle_Bag.Values.Where(static row => (BattleItemType)row.Type is BattleItemType.Helmet or BattleItemType.Armor))
        {
            stage.Reset();
            var isHelmet = (BattleItemType)piece.Type == BattleItemType.Helmet;
            // Measured before the piece is put on. This is why the stage has to be reset for each
            // piece.
            var bare = Losses(isHelmet);
            TestBattle.Command(stage.Player.SyncNetComp, "Cmd_PickupItem", Goods.Lay(piece.Id, stage.Player.Transform.Position).NetId);
            var text = LanguageUtil.GetLanguageByKey(piece.DescribeKey);
            // A piece is broken in either case: its text names a kind of hit that it does not
            // lessen, or it lessens one that the text leaves out.
            foreach (var (hit, loss) in Losses(isHelmet))
                if (loss < bare[hit] != text.Contains(hit)) broken.Add($"{piece.Name}, “{text}”: {hit} took {bare[hit]}, now {loss}.");
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));

        // The keys are also the words looked for in the card's text, so they must match its
        // wording.
        Dictionary<string, int> Losses(bool onHead) => new()
        {
            ["shots"] = stage.Loss(stage.Player, stage.Enemies[0], CardStage.Rifle, onHead ? CharacterBonePartType.Head : CharacterBonePartType.Spine),
            ["blasts"] = LossBy(BattleDamageType.GrenadeDamege, Arena.Frag, onHead),
            ["blows"] = LossBy(BattleDamageType.MeleeDamage, Arena.Bat, onHead),
        };

        int LossBy(BattleDamageType type, int weapon, bool onHead)
        {
            stage.Data.SetCurrentHealth(100);
            // Blasts and blows are dealt directly with a fixed 40, so nothing but the piece worn
            // can change the loss.
            stage.Player.SyncNetComp.TakeDamage(new DamageData
            {
                DamageType = type,
                WeaponId = weapon,
                AttackerNetId = stage.Enemies[0].NetId,
                Part = onHead ? DamagePart.Head : DamagePart.Body,
                ResultDamageVal = 40,
                DamageRate = 1,
            });
            return 100 - stage.Data.currentHealth;
        }
    }

    [Fact]
    public void Every_medicine_drink_and_dish_gives_what_its_card_says()
    {
        const int Health = 20;
        var stage = new CardStage();
        var broken = new List<string>();
        foreach (var item in Configs.Battle_Bag.Values.Where(static row => (BattleItemType)row.Type is BattleItemType.Drug or BattleItemType.Power or BattleItemType.Food or BattleItemType.EnergyFood))
        {
            stage.Reset();
            stage.Data.SetCurrentHealth(Health);
            var text = LanguageUtil.GetLanguageByKey(item.DescribeKey);
            // The first number in the text, or 0 if it has none. For a text without a number the
            // last case below then demands that nothing is healed.
            var number = Digits().Matches(text).Select(static match => int.Parse(match.Value, CultureInfo.InvariantCulture)).FirstOrDefault();
            // Use begins at 20 health, which leaves room for healing. At full health a medicine
            // would seem to do nothing.
            stage.SecondsToUse(item.Id, Health);
            var (healed, energy) = (stage.Data.currentHealth - Health, stage.Data.curEnergy);
            // The opening words decide what the number means: energy gained, the health to end at,
            // or, in all other texts, the points healed. Only energy is allowed to be off by one.
            var isTrue = text switch
            {
                _ when text.StartsWith("Energy", StringComparison.Ordinal) => Math.Abs(energy - number) <= 1,
                _ when text.StartsWith("Heals up to", StringComparison.Ordinal) => Health + healed == number,
                _ when text.StartsWith("Heals everything", StringComparison.Ordinal) => Health + healed == 100,
                _ => healed == number,
            };
            if (!isTrue) broken.Add($"{item.Name}, “{text}”, healed {healed} and gave {energy} energy.");
            if (text.Contains("peel")) Assert.Equal(1, stage.Player.Stacks(Goods.Peel).Sum());
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    /// <summary>A gun's slots list the last digits of what they take.</summary>
    static bool FitsOn(Configs.Weapon_SlotItem gun, int partId)
    {
        // Stock and the last case hold a single number instead of a list, so they are wrapped to
        // be searched like the others.
        int[] takes = ItemConfigUtils.GetWeaponPartType(Configs.Battle_Bag[partId].Type) switch
        {
            WeaponPartType.Muzzle => gun.Muzzle,
            WeaponPartType.Wrap => gun.Foregrip,
            WeaponPartType.Magazine => gun.Magazine,
            WeaponPartType.Scope => gun.Scope,
            WeaponPartType.Stock => [gun.Stock],
            _ => [gun.Unique],
        };
        // A part whose type ends in 3 fits if the slot's list has a 3.
        return takes.Contains(Configs.Battle_Bag[partId].Type % 10);
    }

    /// <summary>
    /// Finds whole or decimal numbers: "12.5" is one match, and "-5%" gives 5.
    /// </summary>
    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Digits();

    /// <summary>Whether each of the enemies is on the maps of his team.</summary>
    static void AssertSeen(CardStage stage, params bool[] expected)
    {
        // A short wait, so that what has just begun or ended has reached the maps.
        stage.Battle.Run(0.1);
        // Each one's own client ends what it shows, and his mate has none.
        foreach (var each in expected.Contains(true) ? (CharacterNetCore[])[stage.Player, stage.Mate] : [stage.Player])
            Assert.Equal(expected, stage.Enemies.Select(enemy => each.CharDataOwner.playerSeeDic.ContainsKey(enemy.NetId)));
    }

    static void AfterEachBlow(CardStage stage, double seconds, Func<CharacterNetCore, bool> suffers) => AfterEachHit(stage, Arena.Bat, seconds, suffers);

    /// <summary>Each enemy that is hit suffers for so long.</summary>
    static void AfterEachHit(CardStage stage, int weaponId, double seconds, Func<CharacterNetCore, bool> suffers)
    {
        stage.Give();
        // Nobody may suffer beforehand, or the check after the hit would prove nothing.
        foreach (var enemy in stage.Enemies) Assert.False(suffers(enemy));
        foreach (var enemy in stage.Enemies)
        {
            stage.Strike(enemy, weaponId);
            var start = Time.Now;
            Assert.True(suffers(enemy));
            // Asking may itself take time, since some checks run frames, so what has passed is
            // taken off. With 5 seconds on the card he is asked at about 4.7, when he must still
            // suffer, and after 5.2, when it must be over.
            stage.Battle.Run(seconds - (Time.Now - start) - 0.3);
            Assert.True(suffers(enemy));
            stage.Battle.Run(0.5);
            Assert.False(suffers(enemy));
        }
    }

    /// <summary>
    /// Measures while the player is in the middle of something that begin starts, such as a reload
    /// or a meal.
    /// </summary>
    static IEnumerable<double> While(CardStage stage, Action begin, Func<IEnumerable<double>> measure)
    {
        stage.ArmEnemies(CardStage.Rifle);
        stage.Hold(CardStage.Rifle);
        // Fires first, so that the magazine has room and a reload can begin.
        HudRig.Tap(EKey.MouseLeft, thenSeconds: 0.5);
        begin();
        // The state is remembered and compared after the measurement. If the action had ended or
        // been broken off meanwhile, the numbers would be those of an idle player.
        var state = stage.Player.Actor.AgentState;
        Assert.NotEqual(AgentActionFactory.AgentState.Idle, state);
        var measured = measure();
        Assert.Equal(state, stage.Player.Actor.AgentState);
        // His hands must be free before the next measurement can begin an action of its own.
        TestBattle.RunUntil(() => stage.IsIdle, "free hands", seconds: 9);
        return measured;
    }

    /// <summary>The spread of a gun that has just begun to do something, and while it sprays.</summary>
    static IEnumerable<double> Spreads(CardStage stage, int gun, params EKey[] keys)
    {
        stage.Hold(gun);
        // Lets the spread from taking up the gun settle, so that only the held keys change it.
        stage.Battle.Run(1.5);
        using var _ = stage.Holding(keys);
        // The value is read into the array before the keys are let go at the end of the method.
        return [stage.Spread];
    }

    static double Capacity(CardStage stage)
    {
        stage.Data.RemoveAllBagData();
        // Offers far more than fits and weighs what was accepted, so this is the room that the
        // server grants and not the one that the bag shows.
        stage.Battle.Give(stage.Player, Arena.Bandage, 500);
        var taken = stage.Player.Stacks(Arena.Bandage).Sum() * Configs.Battle_Bag[Arena.Bandage].Weight;
        stage.Data.RemoveAllBagData();
        return taken;
    }

    static CharEqpItemArmor Wear(CharacterNetCore player, int itemId)
    {
        var slot = itemId == Arena.Helmet ? CharEqpItemType.Helmet : CharEqpItemType.Armor;
        // Only an empty place, shown by 0, is filled. Later calls return the piece already worn,
        // so its durability can be set again and again.
        if (player.In(slot) == 0) TestBattle.Command(player.SyncNetComp, "Cmd_PickupItem", Goods.Lay(itemId, player.Transform.Position).NetId);
        return player.CharData.GetEqpData<CharEqpItemArmor>(slot)!;
    }

    static void InPoison(CardStage stage, Action act)
    {
        stage.IsPoisoned = true;
        // The poison needs a moment to take hold before it is measured, and after act another to
        // wear off, so it does not spill into what follows.
        stage.Battle.Run(1.5);
        act();
        stage.IsPoisoned = false;
        stage.Battle.Run(1.5);
    }
}
