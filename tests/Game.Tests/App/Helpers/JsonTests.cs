/*
 * Tests the lenient JSON reader and the writer of RareJson, and a Base64 round trip. Parsing is
 * checked through the node tree it returns, writing through the text of the file it leaves behind.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class JsonTests
{
    [Fact]
    public void A_bone_description_reads_as_texts()
    {
        // Blanks outside quotes are dropped, so "1 2" reads as 12. The later "on" replaces the
        // earlier, the empty "none" leaves no entry, and the trailing comma is accepted. That
        // makes four entries in all.
        var root = RareJson.ParseJson("""
            { "bones": ["a", "b c"], "rootBone": "hip\u0041\n", "count": 1 2, "on": False, "none": "", "on": true, }
            """)!;

        Assert.Equal(["a", "b c"], Enumerable.Range(0, root["bones"]!.Count).Select(i => root["bones"]![i]!.Value));
        Assert.Equal("hipA\n", root["rootBone"]!.Value);
        Assert.Equal(12, root["count"]!.AsInt);
        Assert.True(root["on"]!.AsBool);
        Assert.Null(root["none"]);
        Assert.Equal(4, root.Count);
        Assert.Null(root["bones"]![2]);
        Assert.Null(RareJson.ParseJson("  "));
    }

    /// <summary>
    /// Each broken text throws, but only the surplus bracket also logs an error.
    /// </summary>
    [Theory]
    [InlineData("}", "Too many closing brackets", 1)]
    [InlineData("{\"a", "Quotation marks", 0)]
    [InlineData("[\"\\u00", "digits", 0)]
    public void A_broken_text_is_refused(string text, string reason, int errors)
    {
        Assert.Contains(reason, Assert.Throws<FormatException>(() => RareJson.ParseJson(text)).Message);
        Assert.Equal(errors, GameWorld.TakeErrors().Count);
    }

    [Theory]
    [InlineData(false, """{"k":[1,"x"],"o":{"f":0.5}}""")]
    [InlineData(true, "{\n  \"k\":[\n    1,\n    \"x\"\n  ],\n  \"o\":{\n    \"f\":0.5\n  }\n}")]
    public void A_tree_is_written_in_two_forms(bool indented, string expected)
    {
        // Writing to index 5 of a list with one entry appends, so the output is [1,"x"] without
        // gaps.
        var list = new JsonArray("k") { [0] = 1, [5] = "x" };
        var root = new JsonObject("") { ["k"] = list, ["o"] = new JsonObject("o") { ["f"] = 0.5f } };
        var path = Path.Combine(Folders.Data, "tree.json");

        RareJson.Serialize(root, path, indented);

        Assert.Equal(expected, File.ReadAllText(path));
    }

    /// <summary>
    /// Characters beyond ASCII show that both directions agree on the text encoding.
    /// </summary>
    [Fact]
    public void Base64_goes_both_ways() => Assert.Equal("毒圈", Base64Util.DecodeBase64(Base64Util.EncodeBase64("毒圈")));
}
