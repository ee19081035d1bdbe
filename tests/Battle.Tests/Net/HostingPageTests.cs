/*
 * Holds the tables in docs/hosting.md against the code, by reflection, by JSON and by plain text
 * search. Each test picks its rows out of the page with a regular expression, so the layout of a
 * row is part of the contract and a row laid out otherwise is passed over. That is why two tests
 * first demand that something was found, and the other compares the whole list of routes.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Net;

/// <summary>What docs/hosting.md promises to those who run servers, and whose programs rely on it.</summary>
public sealed class HostingPageTests
{
    /// <summary>
    /// A copy, so FieldJson.Options itself stays unchanged. An example with a property that its
    /// type lacks throws here instead of being skipped, which is how a renamed field comes to
    /// light.
    /// </summary>
    static readonly JsonSerializerOptions exact = new(FieldJson.Options) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    /// <summary>By route; the second is the answer's data.</summary>
    static readonly Dictionary<string, Type[]> bodies = new()
    {
        [ServerHttpManager.url_requestCharacterData] = [typeof(CharacterDataReq), typeof(CharacterDataRsp)],
        [ServerHttpManager.url_requestAIData] = [typeof(MultiAIDataReq), typeof(MultiAIDataRsp)],
        [ServerHttpManager.url_battleStart] = [typeof(BattleStartReq)],
        [ServerHttpManager.url_updateBattleData] = [typeof(BattleAllData)],
        [ServerHttpManager.url_battleEnd] = [typeof(BattleAllData)],
        [ServerHttpManager.url_FinishBattle] = [typeof(BattleFinishReq)],
        [ServerHttpManager.url_cleaPlayerBattleSession] = [typeof(RequestClearPlayerSessionData)],
        [ServerHttpManager.url_ReportTaskProcess] = [typeof(RequestReportData)],
    };

    readonly string page = File.ReadAllText(Path.Combine(Repository.Root, "docs", "hosting.md"));

    [Fact]
    public void The_backends_examples_are_what_the_server_sends_and_reads()
    {
        var examples = Regex.Matches(page, @"^\| (?:`(/api/[^`]+)`|→).*\| `(\{.*\})` \|$", RegexOptions.Multiline);
        var route = "";
        var read = new List<string>();
        foreach (Match example in examples)
        {
            // An arrow row names no route and belongs to the last one named. How often that route
            // was read before picks the type: index 0 for the first example, 1 for the arrow row
            // after it. One example too many runs past the array and fails.
            route = example.Groups[1].Success ? example.Groups[1].Value : route;
            Assert.NotNull(JsonSerializer.Deserialize(example.Groups[2].Value, bodies[route][read.Count(each => each == route)], exact));
            read.Add(route);
        }
        // Order counts as well as presence: the page has to follow the dictionary, with a route
        // repeated for each of its types, which makes ten examples.
        Assert.Equal(bodies.SelectMany(static each => each.Value.Select(_ => each.Key)), read);
    }

    [Fact]
    public void The_waiting_times_are_those_of_the_code_and_the_tables()
    {
        var rows = Regex.Matches(page, @"^\| (\d+) \| .* \| `(\w+)\.(\w+)(?:\.(\w+))?` \|$", RegexOptions.Multiline);
        Assert.NotEmpty(rows);
        Assert.All(rows, static row => Assert.Equal(double.Parse(row.Groups[1].Value, CultureInfo.InvariantCulture), Seconds(row.Groups[2].Value, row.Groups[3].Value, row.Groups[4].Value)));
    }

    [Fact]
    public void The_log_lines_are_those_that_the_server_writes()
    {
        var code = string.Concat(Directory.GetFiles(Path.Combine(Repository.Root, "src", "Game"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        var lines = Regex.Matches(page, @"^\| `([^`]*\p{IsCJKUnifiedIdeographs}[^`]*)`", RegexOptions.Multiline);
        Assert.NotEmpty(lines);
        // How a call to the fleet went is added to its name.
        Assert.All(lines, line => Assert.Contains(line.Groups[1].Value.Replace("成功", ""), code.Replace("成功", "")));
    }

    /// <summary>
    /// The column is empty when the row has the form `Type.Member`, because the optional group did
    /// not match. With three parts, the name is a table in Configs, a numeric key and a property of
    /// that row.
    /// </summary>
    static double Seconds(string type, string member, string column)
    {
        const BindingFlags any = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        if (column != "")
        {
            var row = ((IDictionary)typeof(Configs).GetProperty(type)!.GetValue(null)!)[int.Parse(member, CultureInfo.InvariantCulture)]!;
            return Convert.ToDouble(row.GetType().GetProperty(column)!.GetValue(row), CultureInfo.InvariantCulture);
        }
        // The page gives no namespace, so Single demands that the simple name occurs exactly once
        // in both assemblies together.
        var owner = new[] { typeof(GSEServer), typeof(NetworkServer) }.SelectMany(static each => each.Assembly.GetTypes()).Single(each => each.Name == type);
        var value = owner.GetField(member, any)?.GetValue(null) ?? owner.GetProperty(member, any)!.GetValue(null);
        if (value is TimeSpan time) return time.TotalSeconds;
        var number = Convert.ToDouble(value, CultureInfo.InvariantCulture);
        // Plain numbers from 1000 up are taken as milliseconds: 1500 becomes 1.5, while 999 stays
        // 999. Table values and TimeSpans have returned before this and are not scaled.
        return number >= 1000 ? number / 1000 : number;
    }
}
