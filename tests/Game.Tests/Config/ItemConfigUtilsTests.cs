/*
 * Checks what ItemConfigUtils derives from an item id: its kind, weapon class, name, model and
 * base data. UseTables puts the Tables text into Configs.cache, and ItemIdx leads from the first
 * three digits of an id to the table that describes it. Other answers come from number codes alone
 * and need no tables. The last two tests look at cached records, first across a language change
 * and then in RefreshItemConfigHelper, which reads the file itself.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Config;

public sealed class ItemConfigUtilsTests
{
    /// <summary>
    /// Some rows overlap on purpose of the checks: 10101001 stands in both Battle_Bag and Weapon,
    /// and 30500001 has a row in NonCombatBag although its prefix 305 points to Battle_Bag.
    /// </summary>
    const string Tables = """
        *ItemIdx^101^main^Weapon
        *ItemIdx^104^throw^Grenade
        *ItemIdx^201^part^Slot_Properties
        *ItemIdx^302^helmet^Battle_Bag
        *ItemIdx^304^odd^Battle_Bag
        *ItemIdx^305^odd^Battle_Bag
        *ItemIdx^306^drink^Battle_Bag
        *ItemIdx^401^ammo^Battle_Bag
        *ItemIdx^403^medicine^Battle_Bag
        *ItemIdx^500^clothes^Avatar
        *ItemIdx^777^odd^Elsewhere
        *NonCombatBag^30500001^Marble^0^1001^1^^0^^marble.prefab
        *Battle_Bag^10101001^Bag name^0^2^1^^0^bag_icon^bag.prefab
        *Battle_Bag^40300001^Bandage^0^10^1^^0^bandage^bandage.prefab
        *Weapon^10101001^101^Plain^5^10101001^1^1^^^0^^^rifle^Weapon/Bow/Bow_1.prefab
        *Avatar^50000001^12^Hat^0^1^1^^hat
        *Avatar^50000002^13^Boots^0^1^9^^boots
        *Material^60400001^Wood^0^1^wood
        *Language^5^步枪^^Rifle
        *LanguageType^简体中文^^ZH_CN^1^1
        *LanguageType^English^^EN^1^3
        """;

    /// <summary>With empty fields at the end of each line, since missing ones are errors.</summary>
    static void UseTables() => Configs.cache = string.Join('\n', Tables.Split('\n').Select(line => line + new string('^', 130)));

    /// <summary>
    /// An id divided by 100000 gives the ItemIdx key, so 10101001 leads to 101. The table name
    /// alone doesn't settle the kind: 302, 304 and 306 all point to Battle_Bag but give Equipment,
    /// Shrup and Drug. 30500001 is UnCombat through its own row in NonCombatBag.
    /// </summary>
    [Theory]
    [InlineData(10101001, ItemType.Weapon)]
    [InlineData(10401001, ItemType.Grenade)]
    [InlineData(20102001, ItemType.WeaponSlot)]
    [InlineData(30200001, ItemType.Equipment)]
    [InlineData(30400001, ItemType.Shrup)]
    [InlineData(30600001, ItemType.Drug)]
    [InlineData(40150000, ItemType.Charger)]
    [InlineData(40300001, ItemType.Drug)]
    [InlineData(50000001, ItemType.Clothes)]
    [InlineData(30500001, ItemType.UnCombat)]
    public void An_id_tells_the_kind(int id, ItemType kind)
    {
        UseTables();
        Assert.Equal(kind, ItemConfigUtils.GetItemType(id));
    }

    [Fact]
    public void An_unknown_id_is_nothing_and_an_error()
    {
        UseTables();
        // Prefix 305 is listed, but this id has no row in NonCombatBag, so it fails where 30500001
        // succeeds. The next id fails because 102 isn't listed at all.
        Assert.Equal(ItemType.None, ItemConfigUtils.GetItemType(30500002));
        Assert.Equal(ItemType.None, ItemConfigUtils.GetItemType(10201001));
        Assert.Equal(["itemID:30500002 is error", "itemID:10201001 is error"], GameWorld.TakeErrors());

        Assert.Null(ItemConfigUtils.GetItemConfigModelUrl(99900001));
        // Asking for the model of an unknown id logs two errors, asking for its name logs one.
        Assert.Equal(2, GameWorld.TakeErrors().Count);
        Assert.Null(ItemConfigUtils.GetItemConfigDisplayName(99900001));
        Assert.Single(GameWorld.TakeErrors());
    }

    /// <summary>
    /// No tables are loaded, so the digits decide. The first three are not enough: 10101001 and
    /// 10107002 share 101 and differ in the two digits after it, and 10108001 has no class.
    /// </summary>
    [Theory]
    [InlineData(10101001, WeaponType.Assault)]
    [InlineData(10107002, WeaponType.Special)]
    [InlineData(10201005, WeaponType.Pistol)]
    [InlineData(10301001, WeaponType.Melee)]
    [InlineData(10108001, WeaponType.None)]
    public void An_id_tells_the_class_of_a_weapon(int id, WeaponType type) => Assert.Equal(type, ItemConfigUtils.GetWeaponType(id));

    [Fact]
    public void Table_codes_have_their_own_answers()
    {
        // Codes that match no part, such as 365 and 290, give Count and not an exception.
        Assert.Equal([WeaponPartType.Scope, WeaponPartType.Count, WeaponPartType.Count, WeaponPartType.Unique, WeaponPartType.Muzzle],
            new[] { 325, 365, 290, 401, 312 }.Select(ItemConfigUtils.GetWeaponPartType));
        Assert.Equal([ScopeType.ScopeRed, ScopeType.Scope2x, ScopeType.Scope8x, ScopeType.None], new[] { 321, 323, 325, 326 }.Select(ItemConfigUtils.GetScopeTypeByBag));
        Assert.Equal([ScopeType.ScopeHolo, ScopeType.None], new[] { 20102002, 20102006 }.Select(ItemConfigUtils.GetScopeType));
        // The 0 is the enum's zero value, returned for an id without a grenade type.
        Assert.Equal([GrenadeType.Smog, 0], new[] { 10402001, 10404001 }.Select(ItemConfigUtils.GetGrenadeType));
        Assert.Equal([WeaponType.SMG, WeaponType.Assault], new[] { 105, 202 }.Select(ItemConfigUtils.GetWeaponTypeByEnumVal));
        Assert.Equal([BattleItemType.Food, BattleItemType.None], new[] { 13, 12 }.Select(ItemConfigUtils.GetBattleItemTypeByEnumVal));
        // One error in all: the unknown battle item code 12 is logged, while the unmatched codes
        // above are answered silently.
        Assert.Equal("Undeclared variables:12", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Names_and_models_come_from_the_table_of_the_kind()
    {
        UseTables();
        // Language key 5 in the weapon row wins over its plain name "Plain"; the bandage has key 0
        // and falls back to the name in the row. A missing row in a known table gives an empty
        // string, an unknown table gives null.
        Assert.Equal("步枪", ItemConfigUtils.GetItemConfigDisplayName(10101001));
        Assert.Equal("Bandage", ItemConfigUtils.GetItemConfigDisplayName(40300001));
        Assert.Equal("", ItemConfigUtils.GetItemConfigDisplayName(40300002));
        Assert.Null(ItemConfigUtils.GetItemConfigDisplayName(77700001));

        Assert.Equal("bandage.prefab", ItemConfigUtils.GetItemConfigModelUrl(40300001));
        Assert.Equal("marble.prefab", ItemConfigUtils.GetItemConfigModelUrl(30500001));
        // Avatar rows hold no model path, so the path is made up by the code; the second piece of
        // clothing gets an empty one.
        Assert.Equal("Assets/GameAssets/Prop/Clothes/Avatar_Head_Base_Mod/Avatar_Head_Base_Mod.prefab", ItemConfigUtils.GetItemConfigModelUrl(50000001));
        Assert.Equal("", ItemConfigUtils.GetItemConfigModelUrl(50000002));
        // Derived from the bow's path by putting Arrow for Bow in both folder and file name.
        Assert.Equal("Weapon/Arrow/Arrow_1.prefab", ItemConfigUtils.GetArrowModelURL(10101001));
    }

    [Fact]
    public void Base_data_follows_the_language()
    {
        UseTables();
        var before = ItemConfigUtils.GetItemBaseData(10101001)!;
        // The icon is "rifle" and not "bag_icon", so the Weapon row wins over the Battle_Bag row
        // with the same id.
        Assert.Equal(("步枪", "rifle"), (before.Name, before.Icon));

        LanguageUtil.SetCurLanguage("English");

        Assert.Equal("Rifle", ItemConfigUtils.GetItemBaseData(10101001)!.Name);
        // The language change leads to new records; one fetched earlier keeps its old name, so
        // holders have to fetch again.
        Assert.Equal("步枪", before.Name);
        Assert.Equal(("Wood", null), (ItemConfigUtils.GetItemBaseData(60400001)!.Name, ItemConfigUtils.GetItemBaseData(60400001)!.ModelUrl));
        Assert.Equal("avatar_12", ItemConfigUtils.GetItemAvatarBaseData(50000001)!.ModelUrl);
        GameWorld.TakeErrors();
    }

    [Fact]
    public void A_copy_of_the_records_comes_straight_from_the_file()
    {
        UseTables();
        Folders.Content = Path.Combine(Folders.Data, "content");
        Directory.CreateDirectory(Path.Combine(Folders.Content, "ServerOnly"));
        // The cached text is what gets written, so UseTables has to run before this.
        File.WriteAllText(Path.Combine(Folders.Content, "ServerOnly", "config.txt"), Configs.cache);
        var helper = new SceneObject("helper").Add<RefreshItemConfigHelper>();

        var items = helper.GetItemBaseData();

        // The second call returns the same collection and doesn't build it again.
        Assert.Same(items, helper.GetItemBaseData());
        Assert.Equal((BagItemType.Weapon, "步枪"), (items[10101001].bagItemType, items[10101001].Name));
        Assert.Equal(BagItemType.Battle_Bag, items[40300001].bagItemType);
        Assert.DoesNotContain(60400001, items);
        GameWorld.TakeErrors();
    }
}
