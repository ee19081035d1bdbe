/*
 * Compares numbers that the tables hold twice: in a text and in the row it describes, in a skin
 * and in its gun, in a skill's preview and in its projectile. The tests read cells of various
 * types through NumbersIn, which turns them into decimals. For texts NumbersOf adds the other
 * forms in which a value may be told, and WithBuffs adds the rows of the buffs that a row names.
 * Configs must be filled by ShippedTables.UseText first.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Tavrin.Config;

namespace Tavrin.ContentBuilder.Tests.Tables;

/// <summary>Whoever changes a number in one row is told here of the other place that has it.</summary>
public sealed partial class NumbersInTwoPlacesTests
{
    /// <summary>Top form adds up over ten steps of health, and Charge counts its run in code.</summary>
    static readonly int[] workedOut = [60121027, 60121030];

    /// <summary>
    /// Pairs each text with the rows whose numbers it may tell; texts 2201, 2202 and 2210 are tied
    /// to their rows by hand. WithBuffs follows numbers above 60,000,000 that are keys of
    /// Buff_Data, one step deep: buffs named by those buffs are not added.
    /// </summary>
    [Fact]
    public void A_text_tells_the_numbers_of_its_row()
    {
        ShippedTables.UseText();
        (int Text, object[] Rows)[] told =
        [
            .. Configs.Buff_Data.Values.Where(static buff => !workedOut.Contains(buff.BuffId)).Select(static buff => (buff.InfoKey, WithBuffs(buff))),
            .. Configs.Battle_Bag.Values.Select(static item => (item.DescribeKey, WithBuffs(item))),
            .. Configs.Grenade.Values.Select(static grenade => (grenade.DescribeKey, WithBuffs(grenade))),
            .. from part in Configs.Slot_Properties.Values
               let item = Configs.Battle_Bag[part.Id]
               from text in new[] { item.Attribute1Key, item.Attribute2Key, item.Attribute3Key }
               select (text, new object[] { part }),
            (2201, [Configs.Buff_Data[60130001]]),
            (2202, [Configs.Buff_Data[70123456], Configs.Buff_Data[70123457]]),
            (2210, [Configs.SkillSummon[4001]]),
        ];

        // A number in either language must be among the forms of the row's numbers. A cell of 1500
        // allows "1.5", and a cell of 70 allows "30" through 100 - 70. Signs play no part, since
        // Number leaves them out and NumbersOf takes absolute values. A text key of 0 means no
        // text.
        var wrong =
            from each in told
            where each.Text != 0
            let numbers = each.Rows.SelectMany(NumbersOf).ToHashSet()
            let row = Configs.Language[each.Text]
            from text in new[] { row.EN, row.ZH_CN }
            from Match number in Number.Matches(text)
            where !numbers.Contains(decimal.Parse(number.Value, CultureInfo.InvariantCulture))
            select $"Language {each.Text} says {number.Value}: {text}";
        Assert.Empty(wrong);
    }

    [Fact]
    public void A_skin_of_a_gun_shoots_as_the_gun_does()
    {
        ShippedTables.UseText();
        // These may differ between a skin and its gun, as may text columns, those starting with
        // Display and those ending in SoundID. Any other number column must agree in count, order
        // and value, so a new column for looks has to be excepted here. A gun links to itself and
        // passes.
        string[] looks = ["Id", "NameKey", "DescribeKey", "Quality"];

        var wrong =
            from skin in Configs.Weapon.Values
            let gun = Configs.Weapon[skin.WeaponLink]
            from column in ConfigTables.Columns("Weapon")
            where column.PropertyType != typeof(string) && column.PropertyType != typeof(string[]) && !looks.Contains(column.Name)
            where !column.Name.StartsWith("Display", StringComparison.Ordinal) && !column.Name.EndsWith("SoundID", StringComparison.Ordinal)
            where !NumbersIn(column.GetValue(skin)).SequenceEqual(NumbersIn(column.GetValue(gun)))
            select $"Weapon {skin.Id} differs from {gun.Id} in {column.Name}";
        Assert.Empty(wrong);
    }

    [Fact]
    public void What_a_skill_throws_flies_as_its_preview_shows()
    {
        ShippedTables.UseText();

        // Skills without SkillConjureParam are passed over. One that has it must have a row in
        // SkillShoot under its entity id, or the lookup throws.
        Assert.All(Configs.ActiveSkill.Values.Where(static skill => skill.SkillConjureParam.Length > 0), static skill =>
            Assert.Equal(skill.SkillConjureParam[0], Configs.SkillShoot[skill.SkillEntityID].Param[0]));
    }

    /// <summary>A row, and the buffs that it names.</summary>
    static object[] WithBuffs(object row) =>
        [row, .. NumbersOf(row).Where(static number => number > 60_000_000 && Configs.Buff_Data.ContainsKey((int)number)).Select(static id => Configs.Buff_Data[(int)id])];

    /// <summary>As a text may tell them: milliseconds as seconds, and what is left of a hundred.</summary>
    static IEnumerable<decimal> NumbersOf(object row) =>
        from column in row.GetType().GetProperties()
        from number in NumbersIn(column.GetValue(row)).Select(Math.Abs)
        from form in new[] { number, number / 1000, 100 - number }
        select form;

    /// <summary>
    /// A float becomes a decimal of about seven digits, so 0.1f turns into exactly 0.1 and can
    /// equal the number parsed from a text. A string counts only if it is a list of numbers as a
    /// whole: "3|1.5" gives 3 and 1.5, "Fire 3" gives nothing.
    /// </summary>
    static IEnumerable<decimal> NumbersIn(object? cell) => cell switch
    {
        int number => [number],
        float number => [(decimal)number],
        int[] numbers => numbers.Select(static number => (decimal)number),
        float[] numbers => numbers.Select(static number => (decimal)number),
        string[] texts => texts.SelectMany(NumbersIn),
        string text when NumberList.IsMatch(text) => Number.Matches(text).Select(static number => decimal.Parse(number.Value, CultureInfo.InvariantCulture)),
        _ => [],
    };

    /// <summary>
    /// Takes digits with an optional fraction and no sign, so "-1.5" is read as 1.5.
    /// </summary>
    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Number { get; }

    /// <summary>
    /// Keeps names and paths that merely contain digits from being read as values.
    /// </summary>
    [GeneratedRegex(@"^[-\d.|]+$")]
    private static partial Regex NumberList { get; }
}
