/*
 * Holds the shipped tables to what the game code takes for granted: rows that must exist, ids that
 * must lead to a row elsewhere, and values that must lie in a range. Apart from the check for
 * build errors, the tests call ShippedTables.UseText before they read Configs. The broad checks
 * are theories that name tables and columns in strings and reach them through ConfigTables; rules
 * that need more than one column, or ids packed into a text, are written out against Configs
 * itself. To cover a new table or column it is often enough to add a line of data.
 */
using Tavrin.Buffs;
using Tavrin.Config;

namespace Tavrin.ContentBuilder.Tests.Tables;

/// <summary>What the code expects of the shipped rows: those that it asks for by number, and every id that points to another table.</summary>
public sealed class ContentCheckTests
{
    [Fact]
    public void The_tables_build_without_a_mistake() => Assert.Empty(ShippedTables.Built.Errors);

    /// <summary>
    /// How many values a row has, and the rows that no constant names: code counts on to them from another, or is not written
    /// yet. NamedContentTests finds the others by itself.
    /// </summary>
    [Theory]
    [InlineData("BattleConfig", "13x16 4x25-27 1x28-30 4x32 5x35 6x36-37 5x39 6x40-41 5x42 3x43-44 3x51 7x54-55 5x57 2x59 4x61 5x7 5x62 4x63-64 4x66 2x67 3x69 4x71 5x75 7x81")]
    [InlineData("BattleConfig", "31 33 47-50 53 56 65 72-74 76")]
    [InlineData("MPConfig", "1x6-11 1x14-15 1x18-19 2x20 1x21 1x27-28 1x30-31 1x35 4x36")]
    [InlineData("MPConfig", "4 5")]
    [InlineData("SettingConfig", "3x23-29")]
    [InlineData("GlobalBaseConfig", "1 2 36 37")]
    [InlineData("SettingConfig_Custom", "1-34")]
    [InlineData("Guidance", "1-21")]
    [InlineData("AudioTrigger", "1-19")]
    [InlineData("AudioSetting", "156 157 159-162")]
    [InlineData("AudioTrack", "3")]
    [InlineData("QuickTag", "80601001 80601002 80601004-80601012 80602001-80602009")]
    [InlineData("DescTxt", "48-51 53-64 66-77 79 81-89 91-98 100 102-108 135 284-290 292-294 296 297 299 300 302-307 309 311 332-343 400-405 577 578 694 695 909")]
    [InlineData("DescTxt", "1050 1052 1101 1102 1104-1108 1119 1138 1139 1153 1181 1182 1194 1221 1228-1230 1265-1267 1275 1286 1291 1293 1294")]
    [InlineData("DescTxt", "2012 2013 2015 2031-2035")]
    [InlineData("SettingConfig_Other", "101-105 108 109 111-114 201 501-507 601 602 605 610-619 625 701-706")]
    [InlineData("DebugServerList", "1")]
    [InlineData("HotUpdateLanguage", "1-3 5 6 8 9 11-17")]
    [InlineData("ItemIdx", "101-104 201 301-304 306 401-404 500 501")]
    [InlineData("Weapon", "10101001")]
    [InlineData("Grenade", "10401001 10402001")]
    [InlineData("Battle_Bag", "20102001-20102005")]
    [InlineData("Avatar", "50000001 50000015-50000019 50000034")]
    [InlineData("Buff_Data", "30702007 60121208 60801001 60801502 70123457")]
    [InlineData("BattleModel", "1001-1003")]
    [InlineData("BattleMatch", "9 13")]
    [InlineData("Fall_Rescue", "1 2")]
    [InlineData("AIConfig", "1-4")]
    [InlineData("AIagainst", "1")]
    [InlineData("AIsection", "1")]
    [InlineData("AISpawnPosition", "0-5")]
    [InlineData("SkillRange", "3001 3002")]
    [InlineData("TreasurBox", "1101")]
    [InlineData("MountConfig", "4001")]
    public void Expected_rows_are_there(string table, string rows)
    {
        ShippedTables.UseText();
        // Mistakes are gathered and asserted at the end, so one run names all that are wrong in
        // these rows.
        var wrong = new List<string>();
        foreach (var part in rows.Split(' '))
        {
            // "4x25-27": rows 25 to 27, each with four values.
            var values = part.Contains('x') ? int.Parse(part[..part.IndexOf('x')]) : 0;
            // Without an "x" IndexOf gives -1 and the cut starts at 0. A single number is both the
            // first and the last of its range, so "31" checks row 31 alone, and with values at 0
            // only that it exists.
            var range = part[(part.IndexOf('x') + 1)..].Split('-').Select(int.Parse).ToArray();
            for (var id = range[0]; id <= range[^1]; id++)
            {
                // The untyped dictionary gives null for a missing key instead of throwing. Para is
                // read only where a count is given, so other tables need no such column, or may
                // have it in another type.
                var row = ConfigTables.Rows(table)[id];
                if (row == null) wrong.Add($"{id} is missing");
                else if (values > 0 && ((string)ConfigTables.Value(row, "Para")!).Split('|').Length != values) wrong.Add($"{id} needs {values} values");
            }
        }

        Assert.Empty(wrong);
    }

    [Fact]
    public void Every_text_is_there_in_both_languages()
    {
        ShippedTables.UseText();

        // The condition describes a bad row: one empty language is enough to fail.
        Assert.DoesNotContain(Configs.DescTxt.Values, row => row.ZH_CN.Length == 0 || row.EN.Length == 0);
        Assert.DoesNotContain(Configs.Language.Values, row => row.ZH_CN.Length == 0 || row.EN.Length == 0);
        Assert.DoesNotContain(Configs.HotUpdateLanguage.Values, row => row.ZH_CN.Length == 0 || row.EN.Length == 0);
    }

    /// <summary>Where a column's ids must be found; "*" stands for all columns with that ending, 0 points nowhere.</summary>
    [Theory]
    [InlineData("*Key", "Language")]
    [InlineData("*SoundID *SoundId *SilencersID *Stage1ID *Stage2ID *Stage3ID *Stage4ID *Stage5ID *AudioID *SoundID2", "AudioSetting")]
    [InlineData("AudioSetting.TrackID AudioSetting.OTrackID AudioSetting.OOTrackID", "AudioTrack")]
    [InlineData("Weapon.WeaponLink", "Weapon_Slot")]
    [InlineData("Weapon.WeaponLink Weapon_Slot.Id", "Weapon")]
    [InlineData("Weapon.WeaponLink Creature*.DeathItemID", "BattleItemRefresh")]
    [InlineData("Weapon.RecoilID", "Weapon_RecoilTemplete")]
    [InlineData("Weapon.Yaw_rateID", "Weapon_RandomRateRecoilTemp")]
    [InlineData("MeleeWeapon.WeaponLink", "MeleeWeapon")]
    [InlineData("Weapon_Slot.AmmoID Slot_Properties.Id Grenade.ID SkillSummon.TargetID Creature*.DeathItemID", "Battle_Bag")]
    [InlineData("Battle_Bag.BuffId RoleSkills.BuffId SkillAcount.ConjureBuffArr SkillAcount.TeammateBuffArr SkillAcount.EnemyBuffArr SceneInteraction.BuffArr", "Buff_Data")]
    [InlineData("ActiveSkill.BuffStage1 ActiveSkill.BuffStage2 ActiveSkill.BuffStage3 ActiveSkill.BuffStage4 ActiveSkill.BuffStage5", "Buff_Data")]
    [InlineData("SkillLevel.BuffId", "ActiveSkill")]
    [InlineData("SkillShoot.HitAccountID SkillShoot.DiffuseAccountID", "SkillAcount")]
    [InlineData("RoleSkills.RoleId RoleGrowth.RoleId", "Roles")]
    [InlineData("BattleModel.MapIds MapInformation.Map", "BattleMap")]
    [InlineData("BattleModel.MatchIDs BattleModel.ClientMatchIDs", "BattleMatch")]
    [InlineData("NonCombatItem.ItemID", "NonCombatBag")]
    [InlineData("NonCombatBag.Id", "ItemConfig")]
    [InlineData("SpawnerCreateRules.RulesID", "AISpawnRules")]
    [InlineData("AISpawnRules.AIType", "AIConfig")]
    [InlineData("NPCRefresh.CertainSpawnedID NPCRefresh.RandomSpawnedID", "CreatureAttributesConfig")]
    [InlineData("BluePrintSetting.BluePrintId", "BluePrint")]
    [InlineData("*MaterialsUsed WorkBench.ProduceMaterial", "Material")]
    [InlineData("SettingConfig_Other.PropId", "Battle_Bag")]
    [InlineData("*RewardId *Reward", "Reward")]
    [InlineData("Reward.StartRewardIndex Reward.EndRewardIndex", "RewardIndex")]
    [InlineData("RewardIndex.StartItem RewardIndex.EndItem", "RewardItems")]
    public void Ids_find_their_rows(string columns, string table)
    {
        ShippedTables.UseText();
        var rows = ConfigTables.Rows(table);
        // Each line of data is a case of its own, so a column named in several lines must find its
        // ids in all of those tables: Weapon.WeaponLink has to exist in Weapon_Slot, Weapon and
        // BattleItemRefresh alike. A finding reads like "Weapon.RecoilID 7". The query runs only
        // when Assert.Empty goes through it.
        var wrong =
            from column in ConfigTables.Find(columns)
            from row in ConfigTables.Rows(column.Table).Values.Cast<object>()
            from id in ConfigTables.Ids(ConfigTables.Value(row, column.Name))
            where id != 0 && !rows.Contains(id)
            select $"{column.Table}.{column.Name} {id}";

        Assert.Empty(wrong);
    }

    [Fact]
    public void Ids_inside_of_texts_find_their_rows()
    {
        ShippedTables.UseText();

        // Row 39 has five values, as Expected_rows_are_there demands, and only the four after the
        // first are buff ids.
        Assert.All(BattleConfigUtils.GetBattleConfigInt(39).Skip(1), id => Assert.Contains(id, Configs.Buff_Data));
        Assert.All(BattleConfigUtils.GetBattleConfigInt(67), id => Assert.Contains(id, Configs.TreasurBox));
        // Among the boxes of type 0 a level may occur once; boxes of other types may share it.
        Assert.Distinct(Configs.TreasurBox.Values.Where(row => row.BoxType == 0).Select(row => row.BoxLevel));
        foreach (var row in new[] { 47, 48, 49, 50 }) Assert.All(BattleConfigUtils.GetBattleConfigInt(row), id => Assert.Contains(id, Configs.Battle_Bag));
        // These texts are lists such as "12|15". A piece that is no whole number makes int.Parse
        // throw, which fails the test as well.
        foreach (var row in new[] { 4, 5, 29 }) Assert.All(Configs.MPConfig[row].Para.Split('|'), id => Assert.Contains(int.Parse(id), Configs.BattleItemRefresh));
        Assert.All(Configs.BUGList.Values, row => Assert.Contains(int.Parse(row.ProblemKey), Configs.Language));
        Assert.All(Configs.AIsection[1].AILevel.Split('|'), level => Assert.Contains(int.Parse(level), Configs.AIagainst));
        // An entry joins a part and an avatar id with "_": "2_50000001" claims that row 50000001
        // of Avatar has 2 as its Part.
        Assert.All(Configs.GlobalBaseConfig[1].Para.Concat(Configs.GlobalBaseConfig[2].Para), entry =>
        {
            var parts = entry.Split('_');
            Assert.Equal(int.Parse(parts[0]), Configs.Avatar[int.Parse(parts[1])].Part);
        });
    }

    /// <summary>Where another column says in which table an id must be found.</summary>
    [Fact]
    public void Ids_of_several_tables_find_their_rows()
    {
        ShippedTables.UseText();

        Assert.All(Configs.ActiveSkill.Values, skill =>
        {
            // The type of a skill decides in which table its entity is. Any other type gives an
            // empty name, for which Rows throws, so a new type needs its table added here. An
            // entity id of 0 gets no exception, unlike in Ids_find_their_rows.
            var entities = skill.SkillType switch { 1 => "SkillShoot", 2 => "SkillMove", 3 => "SkillRange", 4 => "SkillSummon", _ => "" };
            Assert.True(ConfigTables.Rows(entities).Contains(skill.SkillEntityID), $"skill {skill.Id}");
        });
        // IsSpecial chooses the table for all ids of the slot: 1 means WorkBench, anything else
        // HomeItem.
        Assert.All(Configs.BluePrintSetting.Values, slot =>
            Assert.All(slot.HomeItemId, id => Assert.True(ConfigTables.Rows(slot.IsSpecial == 1 ? "WorkBench" : "HomeItem").Contains(id), $"slot {slot.Id}: {id}")));
        // DefultSlot holds item types and not ids, so it is enough that some row of Battle_Bag has
        // that Type; 0 passes as no part.
        Assert.All(Configs.Weapon_Slot.Values, gun =>
            Assert.All(gun.DefultSlot, part => Assert.True(part == 0 || Configs.Battle_Bag.Values.Any(row => row.Type == part), $"gun {gun.Id}: part {part}")));
        // ExcelName has to be the exact name of a table property of Configs.
        Assert.All(Configs.ItemIdx.Values, kind => Assert.Contains(kind.ExcelName, ConfigTables.Names));
    }

    [Fact]
    public void Whatever_lies_in_the_world_has_a_kind_a_name_and_a_model()
    {
        ShippedTables.UseText();

        foreach (var (id, row) in Configs.BattleItemRefresh)
        {
            // The ids here belong to different kinds of items, such as guns and bag items, so
            // kind, name and model are asked of ItemConfigUtils by id and not read from one table.
            Assert.NotEqual(ItemType.None, ItemConfigUtils.GetItemType(id));
            Assert.False(string.IsNullOrEmpty(ItemConfigUtils.GetItemConfigDisplayName(id)), $"{id} has no name");
            Assert.False(string.IsNullOrEmpty(ItemConfigUtils.GetItemConfigModelUrl(id)), $"{id} has no model");
            Assert.True(row.ModelScale > 0 && row.RefreshNumber > 0, $"{id} would be invisible or none");
        }
    }

    /// <summary>A copied row works without a word, but as the one that it was copied from.</summary>
    [Fact]
    public void Each_gun_and_active_skill_is_one_of_its_own()
    {
        ShippedTables.UseText();

        // A row of Weapon whose WeaponLink names another row is a skin of that gun. Whatever has a
        // row in Weapon_Slot is a gun itself, so it must link to its own id.
        Assert.All(Configs.Weapon_Slot.Keys, id => Assert.True(Configs.Weapon[id].WeaponLink == id, $"Weapon {id} counts as a skin: its WeaponLink must be its own id"));
        // This goes over all rows of Weapon, so skins need a name of their own too.
        AssertNoneShared("Weapon.NameKey", Configs.Weapon.Values.Select(gun => gun.NameKey));

        // SkillNameKey is what joins an active skill in RoleSkills to its rows in SkillLevel. The
        // BuffId found there is the id of a row in ActiveSkill, as Ids_find_their_rows checks.
        var names = Configs.RoleSkills.Values.Where(skill => skill.IsActSkill == 1).Select(skill => skill.SkillNameKey).ToList();
        var levels = Configs.SkillLevel.Values.ToLookup(level => level.SkillNameKey, level => level.BuffId);
        AssertNoneShared("RoleSkills.SkillNameKey", names);
        // Has to come before the use of First below, which would throw on a name without levels
        // and not say which one it was.
        Assert.All(names, name => Assert.True(levels.Contains(name), $"No row of SkillLevel has the SkillNameKey {name}"));
        // Only the first level of each skill is compared, so the levels of one skill may share a
        // BuffId, while two skills may not start with the same one.
        AssertNoneShared("SkillLevel.BuffId", names.Select(name => levels[name].First()));

        // Values are counted and those that occur more than once reported, one message for each:
        // 7, 8, 7 gives "Two have 7", and so would a third 7.
        static void AssertNoneShared(string column, IEnumerable<int> values) =>
            Assert.Empty(values.CountBy(value => value).Where(each => each.Value > 1).Select(each => $"Two have {each.Key} as their {column}"));
    }

    /// <summary>A buff whose trigger is none would execute at once.</summary>
    [Fact]
    public void Every_trigger_of_a_buff_is_a_known_one()
    {
        ShippedTables.UseText();

        // A cast from a number to an enum succeeds for any number, so only IsDefined tells whether
        // the value has a name. Both trigger columns of a buff are held to the same enum.
        Assert.All(Configs.Buff_Data.Values, buff =>
            Assert.True(Enum.IsDefined((BEffectTriggerType)buff.TriggerType) && Enum.IsDefined((BEffectTriggerType)buff.ActiveType), $"buff {buff.BuffId}"));
    }

    [Fact]
    public void Guns_can_be_fired()
    {
        ShippedTables.UseText();

        Assert.All(Configs.Weapon.Values, gun =>
        {
            // Sorting must change nothing: at least three positions in rising order, where equal
            // neighbours are allowed.
            Assert.True(gun.WeaponPos.Length >= 3 && gun.WeaponPos.Order().SequenceEqual(gun.WeaponPos));
            // Only the first fire type is checked, and both bounds are allowed. An empty FireType
            // fails too, as the index throws.
            Assert.InRange(gun.FireType[0], 1, 4);
            Assert.Equal(4, gun.MagzineChange.Length);
            // A zero in any of the three would leave a gun without rounds, without a rate of fire
            // or without effect.
            Assert.True(gun.Magzine > 0 && gun.FireRate > 0 && gun.Damage > 0);
        });
    }
}
