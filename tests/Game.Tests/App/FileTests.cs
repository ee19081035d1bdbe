/*
 * Checks the file helpers, the hashes and encryption, the saved settings and the device cache
 * against real files in the test data folder. Tests lay out their files with Write and name them
 * with At, then compare return values with what is on disk afterwards. Settings and asynchronous
 * reads finish only while frames run, so those tests wait with GameWorld.RunUntil before looking
 * at the result. One test also restarts the game world to make the settings come back from the
 * file.
 */
using System.Globalization;
using System.Text;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.App;

public sealed class FileTests
{
    /// <summary>
    /// Base of the paths that At builds; the save tests expect plix.save directly in it.
    /// </summary>
    readonly string root = Folders.Data;

    [Fact]
    public void Trees_are_copied_moved_and_deleted()
    {
        Write("a/one", "1");
        Write("a/b/two", "2");
        // The companion beside the folder, not in it: a move has to take it along as moved.meta,
        // even when the target is written with a trailing slash.
        Write("a.meta", "m");
        Assert.True(FileUtil.CopyDirectory(At("a/"), At("copy"), false));
        Assert.Equal("2", File.ReadAllText(At("copy/b/two")));
        // The second copy fails because the files are already there and overwriting is off. A
        // missing source, in contrast, counts as success for a copy but as failure for a move, as
        // checked further down.
        Assert.False(FileUtil.CopyDirectory(At("a"), At("copy"), false));
        Assert.True(FileUtil.CopyDirectory(At("none"), At("copy"), false));

        Assert.True(FileUtil.MoveDirectory(At("a"), At("moved/"), true));
        Assert.Equal("2", File.ReadAllText(At("moved/b/two")));
        Assert.Equal((false, true, false), (Directory.Exists(At("a")), File.Exists(At("moved.meta")), FileUtil.MoveDirectory(At("none"), At("x"), true)));

        // The folder still holds files, so it has to survive this call.
        FileUtil.DelEmptyDir(At("moved"));
        Assert.True(Directory.Exists(At("moved")));
        // Two obstacles for the deletion: a read-only file, and a link to another folder. The link
        // must be removed without following it, or the files in "copy" would go as well.
        File.SetAttributes(At("moved/one"), FileAttributes.ReadOnly);
        Directory.CreateSymbolicLink(At("moved/link"), At("copy"));
        FileUtil.DeleteDirectory(At("moved"));
        Assert.Equal((false, true), (Directory.Exists(At("moved")), File.Exists(At("copy/b/two"))));
    }

    [Fact]
    public void A_failure_below_is_passed_up()
    {
        Write("a/b/two", "2");
        // Blocks the subfolder "b" one level down, so the failure arises in the nested step and
        // has to travel up as false. The failed move must leave its source in place.
        Write("copy/b", "a file where a folder should go");
        Assert.False(FileUtil.CopyDirectory(At("a"), At("copy"), true));
        Assert.False(FileUtil.MoveDirectory(At("a"), At("copy"), true));
        Assert.True(File.Exists(At("a/b/two")));
    }

    [Fact]
    public void Texts_are_read_from_files_and_missing_ones_are_null()
    {
        Write("text", "文字");
        Assert.Equal("文字", FileUtil.ReadConfigWithWww(At("text")));
        Assert.Equal("文字", FileUtil.ReadConfigWithWww("file://" + At("text")));
        Assert.Null(FileUtil.ReadConfigWithWww(At("none")));

        var texts = new List<string?>();
        // The callbacks come while frames run, and the order of the two is left open. The results
        // are therefore sorted before comparing, which puts null first.
        FileUtil.ReadConfigWithWwwAsync(At("text"), texts.Add);
        FileUtil.ReadConfigWithWwwAsync(At("none"), texts.Add);
        GameWorld.RunUntil(() => texts.Count == 2);
        Assert.Equal([null, "文字"], texts.Order());
    }

    [Fact]
    public void Digests_are_the_standard_ones()
    {
        Write("empty", "");
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", FileUtil.md5(""));
        Assert.Equal(FileUtil.md5(""), FileUtil.md5file(At("empty")));
        Assert.Equal("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad", FileUtil.sha256("abc"));
        // A missing file is answered with a text and one logged error instead of an exception.
        Assert.Equal("", FileUtil.md5file(At("none")));
        Assert.StartsWith("md5file() fail, error:", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Encryption_needs_a_password_of_the_right_length()
    {
        var secret = FileUtil.AesEncrypt([1, 2, 3], "0123456789abcdef");
        // Three bytes grow to one padded block of 16, written as 32 hex digits. The fixed value
        // ties down cipher, mode and padding, so a change that could no longer read existing data
        // fails here.
        Assert.Equal("a88bdeb59ae5ae8e2f39cde8e570bd3d", Convert.ToHexStringLower(secret));
        Assert.Equal([1, 2, 3], FileUtil.AesDecrypt(secret, "0123456789abcdef"));
        // A password of 15 characters is refused, and so are three bytes to decrypt, because they
        // do not fill a block.
        Assert.ThrowsAny<Exception>(() => FileUtil.AesEncrypt([1], "0123456789abcde"));
        Assert.ThrowsAny<Exception>(() => FileUtil.AesDecrypt([1, 2, 3], "0123456789abcdef"));
    }

    [Fact]
    public void The_save_file_survives_any_culture_and_bad_lines()
    {
        var file = At("plix.save");
        // This culture writes a half as "0,5"; the file must contain "0.5" all the same, and
        // reading must not depend on the culture either.
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = "," } };
        SaveUtil.SetInt("a", 1);
        SaveUtil.SetFloat("f", 0.5f);
        SaveUtil.SetString("b", "x|y");
        SaveUtil.SetObject("o", new[] { 1, 2 });
        // Setting a value does not write at once; the file appears only after frames have run.
        Assert.False(File.Exists(file));
        GameWorld.RunUntil(() => File.Exists(file));
        // A line is type, name and value, parted by bars: 0 for int, 1 for float, 2 for string.
        // Only the first two bars divide, so the value "x|y" stays whole.
        Assert.Equal(["0|a|1", "1|f|0.5", "2|b|x|y"], File.ReadAllLines(file)[..3]);

        // Lines that cannot be used stand before a good one; "last" must still be read, so loading
        // goes on after each of them.
        File.AppendAllText(file, "0|bad|number\nnonsense\n3|evil|AAAA\n2|last|z\n");
        // The restart makes the values below come from the file and not from memory.
        GameWorld.Restart();
        Assert.Equal((1, 0.5f, "x|y", "z", false), (SaveUtil.GetInt("a"), SaveUtil.GetFloat("f"), SaveUtil.GetString("b"), SaveUtil.GetString("last"), SaveUtil.HasKey("bad")));
        Assert.Equal([1, 2], SaveUtil.GetObject<int[]>("o")!);
        // The getters differ on a wrong type: GetInt throws for a string, while GetString returns
        // null for an int.
        Assert.Throws<InvalidCastException>(() => SaveUtil.GetInt("b"));
        Assert.Null(SaveUtil.GetString("a"));
        // A bar in a name or a line break in a value would break the line format, so both are
        // refused when set.
        Assert.Throws<ArgumentException>(() => SaveUtil.SetInt("a|b", 1));
        Assert.Throws<ArgumentException>(() => SaveUtil.SetObject("b", "two\nlines"));
        SaveUtil.DeleteAll();
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void Settings_that_cannot_be_saved_now_are_saved_with_the_next_change()
    {
        var file = At("plix.save");
        // A folder under the name with ".new" blocks the step in which the settings are first
        // written beside the real file, so saving fails and no save file appears.
        var obstacle = Directory.CreateDirectory(file + ".new");
        SaveUtil.SetInt("a", 1);
        List<string> errors = [];
        // The condition stores the list it has just counted, because taking the errors again would
        // not return the same ones.
        GameWorld.RunUntil(() => (errors = GameWorld.TakeErrors()).Count > 0);
        Assert.StartsWith("The save file could not be written", Assert.Single(errors));
        Assert.False(File.Exists(file));

        obstacle.Delete();
        // After the obstacle is gone a further change triggers the write, and the earlier "a" must
        // be in it too.
        SaveUtil.SetInt("b", 2);
        GameWorld.RunUntil(() => File.Exists(file));
        Assert.Equal(["0|a|1", "0|b|2"], File.ReadAllLines(file));
    }

    [Fact]
    public void The_device_cache_has_its_own_answers_for_what_is_missing()
    {
        Cache.SetInt(null, 5);
        Cache.SetInt("two", 2);
        Cache.SetBool("yes", true);
        // Missing numbers read as -9999 and missing texts as null. GetBool gives false for the
        // stored 2. The null name set above must not throw.
        Assert.Equal((-9999, -9999f, null, false, true), (Cache.GetInt("none"), Cache.GetFloat("none"), Cache.GetString("none"), Cache.GetBool("two"), Cache.GetBool("yes")));
        Cache.RemovekeyValue("two");
        Assert.Equal(-9999, Cache.GetInt("two"));
    }

    [Fact]
    public void A_script_table_is_stored_as_json()
    {
        ScriptFiles.Start("return { Start = function() end }");
        var lua = LuaManager.instance!.lua!;
        // Mixes named entries, a nested list and a large whole number as a key; afterwards the
        // name must be readable and the list must still have length 2.
        Cache.SetToJson("key", lua.Run<ScriptTable>("return { name = 'a', list = { 1, 2 }, [100001] = true }"));
        using var table = Cache.GetFromJson("key")!;
        Assert.Equal(("a", 2), (table.Get<string>("name"), table.Get<ScriptTable>("list")!.Length));
        Assert.Null(Cache.GetFromJson("none"));
        // Takes whatever was logged on the way without judging it.
        GameWorld.TakeErrors();
    }

    string At(string path) => Path.Combine(root, path);

    void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(At(path))!);
        // Written without a byte order mark, so that the file holds exactly the bytes of the text;
        // the comparison of md5file with md5 relies on that.
        File.WriteAllText(At(path), text, new UTF8Encoding(false));
    }
}
