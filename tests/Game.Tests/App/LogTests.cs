/*
 * Checks the log helpers and the printing of objects and XML as text. The constructor listens to
 * EngineLog.Written and gathers every line that reaches the engine's log, so a test sees both the
 * final text and whether a switch held a line back. The queue is a concurrent one because one test
 * logs from several threads.
 */
using System.Collections.Concurrent;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class LogTests
{
    readonly ConcurrentQueue<string> lines = [];

    public LogTests() => EngineLog.Written += (_, text, _) => lines.Enqueue(text);

    [Fact]
    public void A_line_begins_with_its_caller_and_joins_its_items()
    {
        // Items are joined by two spaces and null counts as empty text, hence the four spaces
        // between 1 and x. The null list at the end writes no line at all, so only two are
        // expected.
        Log.log(1, null, "x");
        Log.logWarning("a", null);
        Log.logError(null as object[]);
        Assert.Equal(["LogTests.cs:A_line_begins_with_its_caller_and_joins_its_items1    x", "LogTests.cs:A_line_begins_with_its_caller_and_joins_its_itemsa"], lines);
    }

    [Fact]
    public void Each_level_has_its_switch()
    {
        // Only the second switch, the one for errors, is on. Script lines obey the same switches,
        // but carry their own place in front instead of the C# caller's.
        Log.setLogSwitcher(false, true, false);
        Log.log("info");
        Log.logWarning("warning");
        Log.logError("error");
        Log.logLua(ELogLevel.Error, "file.lua:", "script");
        Log.logLua(ELogLevel.Info, "file.lua:", "script");
        Assert.Equal(["error", "file.lua:script"], lines.Select(static line => line.Replace("LogTests.cs:Each_level_has_its_switch", "")));
        GameWorld.TakeErrors();
    }

    [Fact]
    public void Lines_of_several_threads_do_not_mix()
    {
        Parallel.For(0, 4, static thread =>
        {
            for (var i = 0; i < 2500; i++) Log.log(thread, i);
        });
        // Threads may interleave whole lines, so both sides are sorted before comparing; a torn,
        // lost or doubled line would still show. What stands up to one character past the last
        // underscore is the caller's part and is cut off.
        var expected = from thread in Enumerable.Range(0, 4) from i in Enumerable.Range(0, 2500) select $"{thread}  {i}";
        // The caller's name is that of the lambda.
        Assert.Equal(expected.Order(), lines.Select(static line => line[(line.LastIndexOf('_') + 2)..]).Order());
    }

    [Fact]
    public void Objects_and_XML_show_as_text()
    {
        Assert.Equal("[Null Object]\n", PrintUtil.PrintObject(null));
        // The first 25 characters are the type's name (15 with its line break) and the first
        // property (10).
        Assert.Equal("System.Version\nMajor : 1\n", PrintUtil.PrintObject(new Version(1, 2))[..25]);
        var document = new System.Xml.XmlDocument();
        document.LoadXml("<a><b><c/></b></a>");
        // The element passed in is left out: only what lies inside it is printed, indented by two
        // spaces.
        Assert.Equal("<b>\n  <c />\n</b>", PrintUtil.PrintXML(document.DocumentElement!));
    }
}
