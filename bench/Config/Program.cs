/*
 * Compares the time to load the config tables with the time to read their text as plain bytes. It
 * builds a content folder in a temporary directory, points Folders.Content at it, and times one
 * cold load, repeated loads after a reset, and loads from Lua scripts. Load also leaves the row
 * count in a variable that the printout uses.
 */
using System.Collections;
using System.Diagnostics;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.ContentBuilder.Tables;
using Tavrin.Engine;

// Loading every config table, as a start does it and once it has run before, beside reading the same bytes.
var folder = Directory.CreateTempSubdirectory("tavrin-config-");
var file = Path.Combine(folder.CreateSubdirectory("ServerOnly").FullName, "config.txt");
var root = args.Length > 0 ? args[0] : "content/Tables";
File.WriteAllText(file, new TableBuilder(root).ConfigText);
Folders.Content = folder.FullName;

// Only dictionary properties count as tables, as Load needs their Count.
var tables = typeof(Configs).GetProperties().Where(table => typeof(IDictionary).IsAssignableFrom(table.PropertyType)).ToArray();
File.ReadAllText(file);
var reading = Best(() => File.ReadAllText(file));
var rows = 0;
// This has to be the first call of Load in the process, or the one-time costs of a start would be
// missing from it.
var first = Time(Load);
var again = Best(() =>
{
    // The reset is inside the measured time here; for the scripts further down, only Load is.
    Statics.Reset();
    Folders.Content = folder.FullName;
    Load();
});

// A client has the tables from its scripts.
Directory.CreateDirectory(Path.Combine(folder.FullName, "common"));
File.WriteAllText(Path.Combine(folder.FullName, "common", "common.lua"), new TableBuilder(root).Script);
File.WriteAllText(Path.Combine(folder.FullName, "Main.lua"), "return { Start = function() end }");
var scripts = Enumerable.Range(0, 5).Min(_ =>
{
    Statics.Reset();
    ScriptFileLoader.Instance.searchPaths.Add(folder.FullName + "/?.lua");
    LuaManager.Init("");
    return Time(Load);
});
folder.Delete(recursive: true);

Console.WriteLine($"{tables.Length} tables, {rows} rows");
Console.WriteLine($"{"reading the bytes",-20}{reading,8:0.00} ms");
Console.WriteLine($"{"first load",-20}{first,8:0.00} ms{first / reading,7:0}x");
Console.WriteLine($"{"later loads",-20}{again,8:0.00} ms{again / reading,7:0}x");
Console.WriteLine($"{"from the scripts",-20}{scripts,8:0.00} ms{scripts / reading,7:0}x");

// Getting a property sets off its load, and the target is null because the properties are static.
void Load() => rows = tables.Sum(table => ((IDictionary)table.GetValue(null)!).Count);

static double Time(Action action)
{
    var start = Stopwatch.GetTimestamp();
    action();
    return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
}

// The minimum, not the mean, so that a pause from a collection or another process drops out.
static double Best(Action action) => Enumerable.Range(0, 20).Min(_ => Time(action));
