/*
 * Checks the parts of Util that need little or no scene: number, size and path formatting,
 * colours, hashes, chat text, time, call limits, array reading and small files. Most tests only
 * compare a return value with a known answer. The limiters depend on game time or the frame count,
 * which GameWorld moves forward, and the last tests change static settings or write into the
 * test's data folders.
 */
using System.Numerics;
using System.Text;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class UtilTests
{
    [Theory]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(4000, "MMMM")]
    [InlineData(0, "")]
    public void Numbers_become_Roman(int number, string expected) => Assert.Equal(expected, Util.GetRomeNumByNum(number));

    /// <summary>
    /// Below 1024 bytes the text is a plain 1KB. Exactly 1048576 still shows as kilobytes, and
    /// there is no unit above MB, so 5 GiB reads 5120.0MB. The L keeps that shift from overflowing
    /// an int.
    /// </summary>
    [Theory]
    [InlineData(1023, "1KB")]
    [InlineData(1536, "1.5KB")]
    [InlineData(1048576, "1024.0KB")]
    [InlineData(3145728, "3.0MB")]
    [InlineData(5L << 30, "5120.0MB")]
    public void Sizes_are_shown_in_their_unit(long bytes, string expected) => Assert.Equal(expected, Util.SizeToMes(bytes));

    [Fact]
    public void Paths_and_escapes_are_cut()
    {
        // The suffix is the part after the first dot up to the next one, not the last part:
        // "a.b.c" gives b.
        Assert.Equal(("b", ""), (Util.GetSuffix("a.b.c"), Util.GetSuffix("abc")));
        Assert.Equal(("sword", "sword"), (Util.GetFileNameByPath("ui/icons/sword.png"), Util.GetFileNameByPath("sword")));
        Assert.Equal("ui_icons", Util.Name2ABName("UI/Icons"));
        // The text is verbatim, so the method receives backslashes and letters and has to turn
        // them into a line break and an A itself.
        Assert.Equal("a\nA", Util.changeStrCode(@"a\n\u0041"));
    }

    [Fact]
    public void Colours_are_read_from_hex_digits()
    {
        Assert.Equal(new Color(1, 0, 0x33 / 255f), Util.ChangeHexToColor("#fF0033"));
        Assert.Equal(Util.ChangeHexToColor("#ff0033"), Util.ChangeHexToColor("ff0033"));
        Assert.Throws<FormatException>(() => Util.ChangeHexToColor("#zz0000"));
        // GetColor also takes a digit for alpha (0 here), and answers unreadable text with the
        // clear colour where ChangeHexToColor throws.
        Assert.Equal((new Color(1, 1, 1, 0), Color.Clear), (Util.GetColor("#fff0"), Util.GetColor("?")));
    }

    [Fact]
    public void Hashes_and_bytes_have_their_wire_form()
    {
        Assert.Equal("A9993E364706816ABA3E25717850C26C9CD0D89D", Util.EncryptToSHA1("abc"));
        // The login hash covers the given bytes, then fixed characters, then the given text.
        // Changing that order or the fixed part changes every login hash.
        Assert.Equal(Util.EncryptToSHA1("abG9jYWwgbG9iYnkhc"), Util.EncryptToSHA1ForLogin([(byte)'a'], "c"));
        Assert.Equal("圈", Encoding.UTF8.GetString(Util.DecodeBase64(Util.EncodeBase64(Util.Utf8ToByte("圈"))).Span));
    }

    /// <summary>
    /// A tag becomes &lt;MH. One with a negative number vanishes together with the text between it
    /// and the tag before: in the third row b goes, but a and the first marker stay. A lone minus
    /// counts as no number, a number too long for an int does no harm, and a tag without a name is
    /// left as it is.
    /// </summary>
    [Theory]
    [InlineData("ab[#smile]cd", "ab<MHcd")]
    [InlineData("ab[-1#x]cd", "cd")]
    [InlineData("a[7#x\ny]b[-2#z]c[-#q]", "a<MHc<MH")]
    [InlineData("a[123456789012#x]b", "a<MHb")]
    [InlineData("[#]", "[#]")]
    [InlineData(null, "")]
    public void Picture_tags_become_markers(string? text, string expected) => Assert.Equal(expected, Util.ReplaceInLineTextCount(text));

    /// <summary>
    /// Plain text fills a line with 28 units, and 圈 takes two of them: 56 x make two lines, 57 make
    /// three, and 28 圈 make two. Markers change the count: two of them alone already give six.
    /// </summary>
    [Theory]
    [InlineData("", 'x', 56, 2)]
    [InlineData("", 'x', 57, 3)]
    [InlineData("", '圈', 28, 2)]
    [InlineData("", 'x', 0, 0)]
    [InlineData("<MH", 'x', 90, 2)]
    [InlineData("<MH<MH", 'x', 0, 6)]
    [InlineData("12345678901234567890123456<MH", 'x', 0, 5)]
    [InlineData("1<MH12345678901234567890123456<MH", 'x', 0, 5)]
    public void Chat_lines_are_counted(string start, char then, int count, int lines) =>
        Assert.Equal(lines, Util.CheckInLineTextCount(start + new string(then, count)));

    [Fact]
    public void Timestamps_turn_into_local_dates()
    {
        var before = Environment.GetEnvironmentVariable("TZ");
        Environment.SetEnvironmentVariable("TZ", "Asia/Shanghai");
        // .NET caches the local zone, so the cache is cleared after the variable is set, and again
        // after it is restored.
        TimeZoneInfo.ClearCachedData();
        try
        {
            Assert.Equal(8, (Util.UtcToDateTime(86400, true) - Util.UtcToDateTime(86400, false)).TotalHours);
        }
        finally
        {
            Environment.SetEnvironmentVariable("TZ", before);
            TimeZoneInfo.ClearCachedData();
        }
        // Half past twelve in Greenwich; the zone stays that of the first call.
        Assert.Contains(Util.FormatToDate(1_600_000_000), (string[])["2020-09-13", "2020-09-14"]);
        Assert.Equal(0.5, Util.GetTimeSpanDay(-43200, 0));
        // The two clocks are read one after the other and rounded, hence the small range in place
        // of equality.
        Assert.InRange(long.Parse(Util.getUtcDateTime()) - Util.getTimestamp(), -1, 5);
        Assert.InRange(Util.getTimesMillitamp() / 1000 - Util.getTimestamp(), -1, 5);
        // The hour runs from 1 to 12, so half past midnight gives 1230, not 30.
        Assert.InRange(Util.GetTimeIntHHMM(), 100, 1259);
    }

    [Fact]
    public void A_tag_is_blocked_for_a_while()
    {
        // True means that the caller may run now, and it also starts the wait for this tag. Each
        // tag has its own wait, and a missing tag is refused.
        Assert.True(Util.limitFuncRun("leave", 500));
        Assert.True(Util.limitFuncRun("other", 500));
        Assert.False(Util.limitFuncRun("leave", 500));
        Assert.False(Util.limitFuncRun(null, 500));
        // 0.7 seconds of game time outlast the 500, which are milliseconds.
        GameWorld.Run(0.7);
        Assert.True(Util.limitFuncRun("leave", 500));
    }

    [Fact]
    public void Every_nth_frame_is_free()
    {
        var free = new List<int>();
        // True means skip, the reverse of limitFuncRun. Frames that divide by 3 are free; the loop
        // relies on the count starting at 0 for each test.
        for (; Time.Frame <= 6; GameWorld.RunFrames(1))
            if (!Util.LimitRun(3)) free.Add(Time.Frame);
        Assert.Equal([0, 3, 6], free);
        Assert.Equal((true, false), (Util.LimitRun(0), Util.LimitRun(-1)));
    }

    [Fact]
    public void Short_lists_still_give_numbers()
    {
        // Missing numbers at the end become 0, and a start beyond the list gives the zero vector.
        Assert.Equal(new Vector3(1, 2, 0), Util.Vector3FromArray([1, 2], 0));
        Assert.Equal(new Vector3(2, 3, 4), Util.Vector3FromArray([1, 2, 3, 4], 1));
        Assert.Equal(Vector3.Zero, Util.Vector3FromArray([1, 2, 3, 4], 5));
        // This one wants exactly three numbers: four give zero instead of the first three.
        Assert.Equal((Vector3.Zero, Vector3.One), (Util.FloatArr2Vec3([1, 1, 1, 1]), Util.FloatArr2Vec3([1, 1, 1])));
        Assert.Equal((7, 7), MinMax([7], 0));
        // Nothing is sorted: the number at the start index becomes min and the next one max, even
        // when min is larger. With a single number both are the same.
        Assert.Equal((9, 8), MinMax([7, 9, 8], 1));
        Assert.Equal((0, 0), MinMax(null, 0));

        static (float, float) MinMax(float[]? numbers, int start)
        {
            Util.GetMinMaxFromArray(numbers, out var min, out var max, start);
            return (min, max);
        }
    }

    [Fact]
    public void The_first_login_name_is_kept()
    {
        // The first call stores the name and returns null because nothing was kept before. The
        // second returns the stored name and doesn't replace it.
        Assert.Null(Util.GetCacheName("ann"));
        Assert.Equal("ann", Util.GetCacheName("bob"));
        Assert.Equal(["login.txt"], Directory.GetFiles(Util.GetPersistenDataPath()).Select(Path.GetFileName));
    }

    [Fact]
    public void Message_descriptions_come_from_folders_or_packs()
    {
        var path = Path.Combine(Folders.Data, "login.bytes");
        File.WriteAllBytes(path, [1, 0, 2]);
        Assert.Equal([1, 0, 2], Util.LoadPbFile(path).Bytes);
        Assert.Null(Util.LoadPbFile(path + "x").Bytes);
        Assert.EndsWith("/ScriptsLua/PB/", Util.GetProtoBytesPath());

        (ClientConst.resLoadType, ClientConst.readLuaFromEditorLocal) = (ResLoadType.AssetBundle, false);
        Assert.Null(Util.LoadPbFile(path).Bytes);
        Assert.Equal("assets/scriptslua/pb/", Util.GetProtoBytesPath());
        // Two loads gave null, the missing file and the missing pack, but only one error was
        // logged.
        Assert.Single(GameWorld.TakeErrors());
    }

    [Fact]
    public void The_debug_tools_open_in_every_build()
    {
        // Everything is switched off first, so that what is on afterwards can only come from
        // OpenGmAndConsole.
        Util.SetLogSwitcher(false, false, false);
        Assert.False(ClientConst.ShowGM());
        Util.OpenGmAndConsole();
        Assert.True(ClientConst.ShowGM() && Log.isOpenLog && Log.isOpenError && Log.isOpenWarring);
    }
}
