/*
 * Gives the table tests access to Configs by reflection, so that they can name tables and columns
 * in plain strings. Find turns patterns into columns, Rows and Value fetch the cells, and Ids
 * makes one sequence of a single number or an array. A pattern that fits no column throws once the
 * result of Find is enumerated, so a misspelt or renamed column cannot pass as a check without
 * findings.
 */
using System.Collections;
using System.Reflection;
using Tavrin.Config;

namespace Tavrin.ContentBuilder.Tests.Tables;

/// <summary>The tables and columns of <see cref="Configs"/> by their names.</summary>
static class ConfigTables
{
    static readonly PropertyInfo[] Tables = [.. typeof(Configs).GetProperties().Where(table => typeof(IDictionary).IsAssignableFrom(table.PropertyType))];

    public static IEnumerable<string> Names => Tables.Select(table => table.Name);

    /// <summary>
    /// Reads the property anew at each call, so it gives the rows that Configs holds at that
    /// moment. An unknown table name throws.
    /// </summary>
    public static IDictionary Rows(string table) => (IDictionary)typeof(Configs).GetProperty(table)!.GetValue(null)!;

    /// <summary>
    /// The row type of a table is nested in Configs and named after it: Weapon has WeaponItem.
    /// Matches counts on the key being the first column.
    /// </summary>
    public static PropertyInfo[] Columns(string table) => typeof(Configs).GetNestedType(table + "Item")!.GetProperties();

    public static object? Value(object row, string column) => row.GetType().GetProperty(column)!.GetValue(row);

    /// <summary>The number columns behind names such as "Weapon.RecoilID" and "*SoundID"; the latter passes over key columns.</summary>
    public static IEnumerable<(string Table, string Name)> Find(string columns) =>
        from pattern in columns.Split(' ')
        let found = (
            from table in Names
            from column in Columns(table)
            where column.PropertyType == typeof(int) || column.PropertyType == typeof(int[])
            where Matches(pattern, table, column.Name)
            select (table, column.Name)).ToList()
        from column in found.Count > 0 ? found : throw new ArgumentException($"no column is {pattern}")
        select column;

    /// <summary>The numbers of a cell.</summary>
    public static IEnumerable<int> Ids(object? value) => value as int[] ?? [(int)value!];

    static bool Matches(string pattern, string table, string column)
    {
        // "*SoundID" fits that ending in any table, but not a table's first column, whose numbers
        // are the row's own ids.
        if (pattern[0] == '*') return column.EndsWith(pattern[1..], StringComparison.Ordinal) && column != Columns(table)[0].Name;
        var parts = pattern.Split('.');
        // A star after the table makes it a prefix: "Creature*.DeathItemID" looks in every table
        // whose name starts with Creature. Without it both names must be equal.
        return column == parts[1] && (parts[0][^1] == '*' ? table.StartsWith(parts[0][..^1], StringComparison.Ordinal) : table == parts[0]);
    }
}
