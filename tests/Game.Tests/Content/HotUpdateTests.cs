/*
 * Plays whole updates: a shipped set of packs, a server with another set, and the HotUpdate scene
 * that brings the first up to the second. Update loads the scene and runs it until the game has
 * begun or a dialog asks the player, and Press answers that dialog. Restart then begins a fresh
 * game on the same data folder and returns what it finds as one line of text, which is compared
 * with Old or New. Downloaded packs lie in DataFolder, while installed.json beside the android
 * folder lists those that count.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

/// <summary>The real update scene against a content server. After each end the game starts anew, with all of the old content or all of the new.</summary>
public sealed class HotUpdateTests : IDisposable
{
    /// <summary>
    /// The form is that of Restart: the texts of a, b and c, as far as they exist, then the version
    /// of the scripts. A mixture such as "a2 b1 scripts1" would match neither constant.
    /// </summary>
    const string Old = "a1 b1 scripts1";
    const string New = "a2 c2 scripts2";

    readonly PackFolder shipped = new PackFolder("shipped").Add("a.ab", ("Assets/a.txt", "a1")).Add("b.ab", ("Assets/b.txt", "b1")).AddScripts("scripts1");
    /// <summary>
    /// Against the shipped set, a and the scripts are changed, b is missing and c is new.
    /// </summary>
    readonly PackFolder served = new PackFolder("served").Add("a.ab", ("Assets/a.txt", "a2")).Add("c.ab", ("Assets/c.txt", "c2")).AddScripts("scripts2");
    readonly TroubledContentServer server;

    public HotUpdateTests()
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        server = new TroubledContentServer(served.AssetBundles);
        DownloadMgr.Instance.Reachability = static () => EReachability.LocalNetwork;
        shipped.Use();
        ClientConst.BundleRemoteUrl = server.Url;
    }

    /// <summary>
    /// Looked up anew each time, because loading the scene or restarting the world replaces the
    /// objects.
    /// </summary>
    static SceneObject Dialog => Scenes.FindObject("Root/Canvas/content/HotUpdateView/dialog")!;

    /// <summary>Empty while nobody is asked.</summary>
    static string Message => Dialog.Active ? Dialog.Find("txtMsg")!.Get<Text>()!.Value : "";

    /// <summary>As the player reads it. Empty before a download.</summary>
    static string Progress => Scenes.FindObject("Root/Canvas/content/HotUpdateView/prograss/txtPreProgress")!.Get<Text>()!.Value;

    string DataFolder => Folders.Data + "/AssetBundles/android/";

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The click closes the dialog before the wait begins. Were it still open, RunToEnd would
    /// return at once.
    /// </summary>
    static void Press(string button)
    {
        Dialog.Find("boxBtns/" + button)!.Get<Button>()!.Click();
        RunToEnd();
    }

    static void Update()
    {
        Scenes.Load("HotUpdate");
        RunToEnd();
    }

    /// <summary>Until the game has begun or the player is asked.</summary>
    static void RunToEnd()
    {
        GameWorld.RunUntil(static () => Scenes.Find("ClientMain") != null || Dialog.Active);
        // When a dialog has ended the run, the errors stay, so that a test can look at them.
        if (Scenes.Find("ClientMain") == null) return;
        GameWorld.RunFrames(2);
        // These packs hold next to nothing of what the game looks for.
        GameWorld.TakeErrors();
    }

    /// <summary>What a game finds that starts now.</summary>
    string Restart()
    {
        GameWorld.TakeErrors();
        GameWorld.Restart();
        // The restart drops what was set up before, so the shipped packs must be put in use again.
        // Tests that update once more also set the server address and the network again.
        shipped.Use();
        // This check settles whether the update or the shipped packs are used, so it must come
        // before anything is loaded.
        new SceneObject("game").Add<ResCheck>().CheckRes();
        var found = new List<string>();
        foreach (var name in (string[])["a", "b", "c"])
            if (ResManager.LoadAssetSync<TextAsset>($"Assets/{name}.txt") is { } text) found.Add(text.Text);
        // The scripts return their version, which shows which script pack was really run.
        found.Add(LuaManager.instance!.lua!.Run<string>("return version"));
        GameWorld.TakeErrors();
        return string.Join(' ', found);
    }

    [Fact]
    public void Changed_new_and_removed_packs_are_brought_up_to_date()
    {
        Update();
        Assert.Equal("scripts2", LuaManager.instance!.lua!.Run<string>("return version"));
        // What has come with the program is not fetched.
        Assert.Equal(["a.ab", "assetinfomanifest.ab", "c.ab", "gamelua64.ab"], server.Requests.Skip(1).Select(Path.GetFileName).Order());
        Assert.Equal(New, Restart());

        // The next one finds everything in place.
        var requests = server.Requests.Count;
        Restart();
        // Restart has started the scripts already. Their object has to go before the update scene
        // starts the game another time.
        LuaManager.obj!.DestroyNow();
        ClientConst.BundleRemoteUrl = server.Url;
        Update();
        // The one request more is for the list of packs.
        Assert.Equal(requests + 1, server.Requests.Count);

        // And the one after that takes a pack back: its file goes once the new list counts.
        served.Remove("c.ab").Add("a.ab", ("Assets/a.txt", "a1"));
        Restart();
        LuaManager.obj!.DestroyNow();
        ClientConst.BundleRemoteUrl = server.Url;
        DownloadMgr.Instance.Reachability = static () => EReachability.LocalNetwork;
        Update();
        // Now a has its shipped text again, b is still left out and c is gone.
        Assert.Equal("a1 scripts2", Restart());
        // Neither c.ab nor the earlier a.ab is kept, since a1 has come with the program.
        Assert.Equal(2, Directory.GetFiles(DataFolder).Length);
    }

    [Fact]
    public void Without_changes_the_game_just_starts()
    {
        served.Remove("c.ab").Add("a.ab", ("Assets/a.txt", "a1")).Add("b.ab", ("Assets/b.txt", "b1")).AddScripts("scripts1");
        // With the list copied too, the server offers just what was shipped, so one request for
        // the list settles it.
        File.Copy(shipped.AssetBundles + "resMain.json", served.AssetBundles + "resMain.json", overwrite: true);
        Update();
        Assert.Single(server.Requests);
        Assert.Equal(Old, Restart());
    }

    [Fact]
    public void A_broken_download_counts_for_nothing_until_it_is_complete()
    {
        // Each request brings a single byte, so after MaxRuns tries a partial file holds MaxRuns
        // bytes and the player is asked.
        server.BreaksAfter = 1;
        Update();
        Assert.Equal(ResUpdateManager.GetLanguageDescByID(11), Message);
        Assert.NotEmpty(Directory.GetFiles(DataFolder, "*.temp"));
        Assert.NotEmpty(GameWorld.TakeErrors());

        server.BreaksAfter = null;
        Press("btnConfirm");
        Assert.Equal("scripts2", LuaManager.instance!.lua!.Run<string>("return version"));
        // The new try goes on where the partial file ended, at offset MaxRuns, and does not begin
        // again.
        Assert.Contains(server.Requests, static r => r.EndsWith($" {DownloadFileMac.MaxRuns}"));
        Assert.Equal(New, Restart());
    }

    [Fact]
    public void A_large_update_waits_for_the_players_word()
    {
        // 10,300,000 / 1,048,576 is about 9.82, shown as 9.8MB. Random bytes hardly shrink when
        // packed, and the other packs are too small to change that figure.
        var big = new byte[10_300_000];
        new Random(1).NextBytes(big);
        served.Add("big.ab", "Assets/big.bytes", big);
        Update();
        Assert.Equal(ResUpdateManager.GetLanguageDescByID(13), Dialog.Find("title")!.Get<Text>()!.Value);
        Assert.StartsWith(ResUpdateManager.GetLanguageDescByID(8) + "9.8MB", Message);
        // Up to the player's answer no pack may be requested, only the list.
        Assert.DoesNotContain(server.Requests, static request => request.Contains(".ab"));
        Press("btnConfirm");
        Assert.Equal(New, Restart());
    }

    [Fact]
    public void An_update_that_cannot_be_put_into_place_leaves_the_old_content_until_another_try()
    {
        // A folder with the name of the list keeps the file from being written, although the
        // downloads themselves succeed.
        var inTheWay = Directory.CreateDirectory(Folders.Data + "/AssetBundles/installed.json");
        Update();
        Assert.Equal(ResUpdateManager.GetLanguageDescByID(9), Message);
        Assert.Null(Scenes.Find("ClientMain"));
        GameWorld.TakeErrors();
        // Once the folder is gone the same dialog leads to a complete update, without loading the
        // scene again.
        inTheWay.Delete();
        Press("btnConfirm");
        Assert.Equal(New, Restart());
    }

    [Fact]
    public void A_broken_download_leaves_the_old_content_and_says_so_in_the_players_language()
    {
        Cache.SetString("quenLanguageSelect", "简体中文");
        server.BreaksAfter = 1;
        Update();
        // The text is written out and not looked up by its number, so that the choice of language
        // is tested as well.
        Assert.Equal("下载结束，有文件未能下载", Message);
        Assert.Equal(Old, Restart());
    }

    /// <summary>
    /// Each word picks one fault, put in either before the update or through server.Change. The
    /// outcome is the same for all: a message, a dialog that can be answered again, and the old
    /// content after a restart.
    /// </summary>
    [Theory]
    [InlineData("digest")]
    [InlineData("name")]
    [InlineData("folder")]
    [InlineData("manifest")]
    [InlineData("no digest")]
    [InlineData("network")]
    [InlineData("build")]
    [InlineData("address")]
    public void What_is_wrong_changes_nothing(string wrong)
    {
        var foreign = Path.Combine(Folders.Data, "foreign.txt");
        File.WriteAllText(foreign, "foreign");
        // Without a digest the length alone tells that a pack has changed.
        if (wrong == "no digest") served.AddScripts("other scripts of another length");
        // The larger pack gives the progress text a size worth comparing between the two tries.
        if (wrong == "digest") served.Add("big.ab", "Assets/big.bytes", RandomNumberGenerator.GetBytes(100_000));
        if (wrong == "network") server.Dispose();
        if (wrong == "address") ClientConst.BundleRemoteUrl = server.Url.Replace("127.0.0.1", "192.0.2.1");
        server.Change = (path, bytes) =>
        {
            // Flipping one bit surely changes the byte and keeps the length, so only the digest
            // can notice.
            if (!path.EndsWith(".json")) return wrong == "digest" ? [.. bytes[..^1], (byte)(bytes[^1] ^ 1)] : bytes;
            var manifest = BundleRoot.Parse(System.Text.Encoding.UTF8.GetString(bytes))!;
            // Seen from DataFolder, two levels up is the data folder itself, where foreign.txt
            // lies. The check at the end proves that it was left alone.
            if (wrong == "name") manifest.bUnits![0].bName = "../../foreign.txt";
            if (wrong == "folder") (manifest.name, manifest.bUnits) = ("..", []);
            if (wrong == "build") manifest.ver = "another";
            // The script pack is then known as changed by its length, but nothing vouches for its
            // content.
            if (wrong == "no digest") foreach (var unit in manifest.bUnits!) unit.sha256 = null;
            return wrong == "manifest" ? "{}"u8.ToArray() : JsonSerializer.SerializeToUtf8Bytes(manifest, FieldJson.Options);
        };
        Update();
        // Text 11 belongs to failed downloads and 18 to a list for another build. The other faults
        // share text 9.
        var why = ResUpdateManager.GetLanguageDescByID(wrong switch { "digest" => 11, "build" => 18, _ => 9 });
        Assert.Equal(why, Message);
        var sizes = Sizes(Progress);
        // Another try is as large, ends the same way, and asks again. How much had come at the last look is chance.
        Press("btnConfirm");
        // Both arrays are empty if no download was begun. Otherwise the last number is the total,
        // which must agree, while the first may differ.
        Assert.Equal(sizes.Length, Sizes(Progress).Length);
        Assert.Equal(sizes.LastOrDefault(), Sizes(Progress).LastOrDefault(), tolerance: 0.5);
        Assert.Equal(why, Message);
        Assert.Equal("foreign", File.ReadAllText(foreign));
        Assert.Equal(Old, Restart());

        // Takes the numbers out of the progress text, so "1.5KB / 98KB" gives 1.5 and 98. The
        // invariant culture reads the point as a decimal point on any machine.
        static double[] Sizes(string progress) =>
            [.. System.Text.RegularExpressions.Regex.Matches(progress, @"\d+(\.\d+)?").Select(static size => double.Parse(size.Value, System.Globalization.CultureInfo.InvariantCulture))];
    }

    [Fact]
    public void Updates_end_with_the_program_that_they_were_for()
    {
        Update();
        Assert.Equal(New, Restart());
        // A changed shipped pack makes this another program. The whole update is then dropped, not
        // just its a.ab, which is why b1 and scripts1 are back too.
        shipped.Add("a.ab", ("Assets/a.txt", "a3"));
        Assert.Equal("a3 b1 scripts1", Restart());
    }

    [Fact]
    public void An_update_with_which_the_game_does_not_start_is_taken_back()
    {
        // The pack arrives undamaged and passes the checks of the download. Only running its
        // script shows that it is of no use.
        served.Add("gamelua64.ab", ("Assets/GameAssets/Lua/platform_64/gamelua/common/common.bytes", "error 'nonsense'"));
        // The second time it is there already.
        for (var i = 0; i < 2; i++)
        {
            // The restart at the end of the first round has dropped the address.
            ClientConst.BundleRemoteUrl = server.Url;
            Update();
            if (i == 0) Assert.Equal(StartErrors.BrokenUpdate, Scenes.FindComponent<ResCheckView>()!.labError!.Value);
            Assert.Equal(Old, Restart());
            LuaManager.obj!.DestroyNow();
        }
    }

    [Fact]
    public void An_update_that_has_lost_a_file_counts_for_nothing()
    {
        Update();
        // The pattern leaves room for more after the pack's name, and Single demands that just one
        // file matches.
        File.Delete(Directory.GetFiles(DataFolder, "a.ab*").Single());
        Assert.Equal(Old, Restart());
    }

    /// <summary>Changes a byte of an updated pack.</summary>
    void Damage(string name)
    {
        var pack = Directory.GetFiles(DataFolder, name + "*").Single();
        var bytes = File.ReadAllBytes(pack);
        // The length stays the same, so only a look at the content can find the damage.
        bytes[^1] ^= 1;
        File.WriteAllBytes(pack, bytes);
    }

    [Fact]
    public void An_update_mends_what_was_damaged()
    {
        Update();
        Damage("a.ab");
        GameWorld.Restart();
        shipped.Use();
        ClientConst.BundleRemoteUrl = server.Url;
        DownloadMgr.Instance.Reachability = static () => EReachability.LocalNetwork;
        Update();
        // Once for the first update and once to replace the damaged file.
        Assert.Equal(2, server.Requests.Count(static r => r.EndsWith("/a.ab")));
        Assert.Equal(New, Restart());
    }

    [Theory]
    [InlineData("gamelua64.ab")]
    [InlineData("a.ab")]
    public void With_a_damaged_or_forged_pack_the_shipped_ones_count(string pack)
    {
        Update();
        Damage(pack);
        // One bad pack is enough to turn down the update as a whole, whichever pack it is.
        Assert.Equal(Old, Restart());
    }

    [Theory]
    [InlineData("null")]
    [InlineData("{}")]
    public void With_a_damaged_list_of_packs_the_shipped_ones_count(string unit)
    {
        Update();
        var list = Folders.Data + "/AssetBundles/installed.json";
        // Puts a unit that is null or has no fields in front of the others, so "[" becomes
        // "[null," or "[{},".
        File.WriteAllText(list, File.ReadAllText(list).Replace("[", $"[{unit},"));
        Assert.Equal(Old, Restart());
    }

    [Fact]
    public void An_older_program_is_asked_to_go()
    {
        var opened = Path.Combine(Folders.Data, "opened");
        // A script stands in for the system's browser and writes the address to a file. The rename
        // at the end means that the file is complete as soon as it exists, and echo adds the line
        // break expected below.
        SystemPrograms.Add("xdg-open", $"echo \"$1\" >{opened}.part && mv {opened}.part {opened}");
        Scenes.Load("HotUpdate");
        (server.Version.PackageVersion, server.Version.PackageDownloadUrl) = ("1.0.1", "https://example.com/game");
        // The version is fetched here and given to the manager directly, after the scene has made
        // its instance.
        ResUpdateManager.instance!.versionData = JsonSerializer.Deserialize<VersionUpdateModel>(FileUtil.ReadConfigWithWww(server.Url + "version")!, FieldJson.Options);
        GameWorld.RunFrames(1);
        Assert.Equal(ResUpdateManager.GetLanguageDescByID(17), Message);
        // Press would run on until the dialog is back, and the moment in which it is closed could
        // not be seen.
        Dialog.Find("boxBtns/btnConfirm")!.Get<Button>()!.Click();
        Assert.False(Dialog.Active);
        GameWorld.RunUntil(() => File.Exists(opened), "the page with the new program");
        Assert.Equal("https://example.com/game\n", File.ReadAllText(opened));
        GameWorld.RunFrames(12);
        // The dialog returns, because the old program must not go on. The single request below
        // shows that no update was begun either.
        Assert.True(Dialog.Active);
        Assert.Equal(["version"], server.Requests);
    }
}
