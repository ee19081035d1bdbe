/*
 * Reads the shipped tables twice through ConfigTables, first from their text form and then from
 * their Lua form, and compares keys, order of rows and columns. Both passes use the static state
 * of Configs, so the rows of the first are held in a dictionary before that state is cleared and
 * the scripts are started.
 */
using System.Reflection;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests.Tables;

public sealed class SourcesTests
{
    [Fact]
    public void Text_and_scripts_give_the_same_rows_in_the_same_order()
    {
        ShippedTables.UseText();
        var fromText = ConfigTables.Names.ToDictionary(name => name, ConfigTables.Rows);
        Assert.Equal(Directory.GetFiles(Path.Combine(Repository.Content, "Tables"), "*.table").Length, fromText.Count);

        // Clear is not public and is reached by its name. If it is renamed, GetMethod returns null
        // and this line throws.
        typeof(Configs).GetMethod("Clear", BindingFlags.NonPublic | BindingFlags.Static)!.Invoke(null, null);
        Configs.cache = "";
        StartScripts(ShippedTables.Built.Script);

        foreach (var (name, expected) in fromText)
        {
            var rows = ConfigTables.Rows(name);
            Assert.Equal(expected.Keys.Cast<object>(), rows.Keys.Cast<object>());
            foreach (var key in expected.Keys)
            {
                foreach (var column in ConfigTables.Columns(name))
                {
                    Assert.True(Same(column.GetValue(expected[key]), column.GetValue(rows[key])), $"{name} {key}: {column.Name}");
                }
            }
        }
    }

    /// <summary>
    /// Equals on two arrays compares references, so array cells are compared element by element.
    /// </summary>
    static bool Same(object? a, object? b) => a is Array first && b is Array second ? first.Cast<object>().SequenceEqual(second.Cast<object>()) : Equals(a, b);

    static void StartScripts(string tables)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folders.Data, "scripts")).FullName;
        Directory.CreateDirectory(Path.Combine(folder, "common"));
        File.WriteAllText(Path.Combine(folder, "common", "common.lua"), tables);
        File.WriteAllText(Path.Combine(folder, "Main.lua"), "return { Start = function() end }");
        ScriptFileLoader.Instance.searchPaths.Add(folder + "/?.lua");
        LuaManager.Init("");
    }
}
