/*
 * Checks how ResManager counts the uses of assets and how AssetBundleManager opens and closes
 * packs to match. A successful load is one use, and UnloadAssetObject gives one back; a pack stays
 * open while its assets, or packs that need it, are in use. The tests watch the open packs,
 * ResManager.UsedAssets and the logged errors. Asynchronous answers come while RunFrames calls
 * OnUpdate, or earlier when the asset is already there. Packs changed after the constructor are
 * known only after another Init.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

public sealed class ResManagerTests
{
    /// <summary>
    /// The needs form a chain, a.ab to b.ab to c.ab, so loading from a.ab opens all three. The two
    /// texts in a.ab allow loads of different assets from one pack.
    /// </summary>
    readonly PackFolder content = new PackFolder()
        .Add("a.ab", ["b.ab"], ("Assets/a.txt", "a"), ("Assets/a2.txt", "a2"))
        .Add("b.ab", ["c.ab"], ("Assets/b.txt", "b"))
        .Add("c.ab", ("Assets/c.txt", "c"));

    public ResManagerTests()
    {
        content.Use();
        ResManager.Init(null);
    }

    /// <summary>
    /// Sorted, so that the order of opening does not matter; "" means that nothing is open.
    /// </summary>
    static string Open => string.Join(' ', AssetBundleManager.OpenBundles.Order());

    /// <summary>
    /// Each call that gives a text also takes a use, which the test has to give back.
    /// </summary>
    static string? Load(string path) => ResManager.LoadAssetSync<TextAsset>(path)?.Text;

    static void RunFrames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            GameWorld.RunFrames(1);
            ResManager.OnUpdate();
        }
    }

    [Fact]
    public void Packs_are_open_while_somebody_uses_them_or_what_needs_them()
    {
        // a.txt is used twice and b.txt once. The first return changes nothing and the second
        // closes a.ab alone, because b.txt still holds b.ab and, through it, c.ab.
        Assert.Equal("a", Load("Assets/a.txt"));
        Assert.Equal("a", Load("Assets/a.txt"));
        Assert.Equal("b", Load("Assets/b.txt"));
        Assert.Equal("a.ab b.ab c.ab", Open);
        ResManager.UnloadAssetObject("Assets/a.txt");
        Assert.Equal("a.ab b.ab c.ab", Open);
        ResManager.UnloadAssetObject("Assets/a.txt");
        Assert.Equal("b.ab c.ab", Open);
        ResManager.UnloadAssetObject("Assets/b.txt");
        // One return too many, and one for an unknown path, must be ignored without an error or a
        // negative count.
        ResManager.UnloadAssetObject("Assets/b.txt");
        ResManager.UnloadAssetObject("Assets/none.txt");
        Assert.Equal("", Open);
    }

    [Fact]
    public void A_synchronous_load_answers_all_who_wait()
    {
        var answers = new List<string>();
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => answers.Add("1" + text?.Text));
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => answers.Add("2" + text?.Text));
        Assert.Empty(answers);
        // This load finishes the one that both callbacks wait for, so they are answered before it
        // returns, in the order in which they asked.
        Assert.Equal("a", Load("Assets/a.txt"));
        Assert.Equal(["1a", "2a"], answers);
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => answers.Add("3" + text?.Text));
        Assert.Equal(["1a", "2a", "3a"], answers);
        // Later frames must not answer the same requests again.
        RunFrames(5);
        Assert.Equal(3, answers.Count);
        // A failure in an answer stops nobody, whether it comes now or later.
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", _ => throw new InvalidOperationException());
        Assert.Single(GameWorld.TakeErrors());
        // Five uses are held: two from the waiting loads, one from the synchronous load, one from
        // the third callback and one from the callback that threw. One goes back here and four in
        // the loop, so the packs close exactly at the last.
        ResManager.UnloadAssetObject("Assets/a.txt");

        for (var i = 0; i < 4; i++)
        {
            Assert.Equal("a.ab b.ab c.ab", Open);
            ResManager.UnloadAssetObject("Assets/a.txt");
        }
        Assert.Equal("", Open);
    }

    [Fact]
    public void What_two_have_asked_for_and_given_back_at_once_disturbs_no_later_load()
    {
        for (var user = 0; user < 2; user++) ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", null);
        // Both uses go back before any frame has run. The abandoned load must not keep b.ab or
        // c.ab from being opened properly for the later requests. The null callbacks show that an
        // answer is optional.
        for (var user = 0; user < 2; user++) ResManager.UnloadAssetObject("Assets/a.txt");
        RunFrames(5);
        var answers = new List<string?>();
        foreach (var path in new[] { "Assets/b.txt", "Assets/c.txt" }) ResManager.LoadAssetAsync<TextAsset>(path, text => answers.Add(text?.Text));
        RunFrames(5);
        Assert.Equal(["b", "c"], answers.Order());
    }

    [Fact]
    public void What_cannot_be_loaded_is_answered_and_leaves_nothing()
    {
        content.Add("d.ab", ("Assets/d.txt", "d"));
        ResManager.Init(null);
        // d.ab is deleted after Init has read the index, so its path is known but its pack cannot
        // be opened. none.txt fails earlier, as it is in no pack.
        File.Delete(content.AssetBundles + "android/d.ab");
        var answers = new List<string?>();
        foreach (var path in (string[])["Assets/none.txt", "Assets/d.txt"])
        {
            ResManager.LoadAssetAsync<TextAsset>(path, text => answers.Add(text?.Text));
            RunFrames(5);
            Assert.Null(Load(path));
            Assert.Null(Load(path));
        }
        // Each asynchronous request is answered exactly once, and a failed load leaves neither a
        // use nor an open pack.
        Assert.Equal([null, null], answers);
        Assert.Equal("", Open);
        Assert.Empty(ResManager.UsedAssets);
        var errors = GameWorld.TakeErrors();
        // The unknown path is asked for three times but logged once.
        Assert.EndsWith("assetToBundleMap中不包含 ::: Assets/none.txt", Assert.Single(errors, static e => e.Contains("none.txt")));
        Assert.Contains(errors, static e => e.EndsWith("从ab包中异步加载的资源为空, AssetPath ::: Assets/d.txt"));
        Assert.Contains(errors, static e => e.EndsWith("资源为空Assets/d.txt,类型为 ::: Tavrin.Engine.TextAsset"));
    }

    [Fact]
    public void What_is_built_in_finds_assets_in_closed_packs()
    {
        Assert.Equal("c", Assets.Load<TextAsset>("Assets/c.txt")!.Text);
        var answer = "";
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => answer = text!.Text);
        // Reads a second asset from a.ab while the load of a.txt is still under way; the waiting
        // callback must get its text all the same.
        Assert.Equal("a2", Assets.Load<TextAsset>("Assets/a2.txt")!.Text);
        RunFrames(3);
        Assert.Equal("a", answer);
        ResManager.UnloadAssetObject("Assets/a.txt");
        // c.ab was first opened by Assets.Load, which takes no use in ResManager, so it stays open
        // when the last counted use goes.
        Assert.Equal("c.ab", Open);
    }

    [Fact]
    public void Another_type_than_the_first_gives_nothing_silently()
    {
        Load("Assets/a.txt");
        // The asset is held as a TextAsset. A request for a Texture gives null, and the
        // asynchronous one answers within the call.
        Assert.Null(ResManager.LoadAssetSync<Texture>("Assets/a.txt"));
        var isCalled = false;
        ResManager.LoadAssetAsync<Texture>("Assets/a.txt", texture => isCalled = texture == null);
        Assert.True(isCalled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Any_order_of_users_ends_with_nothing_open(bool inBackground)
    {
        Assets.LoadsInBackground = inBackground;
        string[] paths = ["Assets/a.txt", "Assets/a2.txt", "Assets/b.txt", "Assets/c.txt", "Assets/none.txt"];
        // A fixed seed gives the same series of choices in each run. users keeps the number of
        // uses that the test holds for each path.
        var random = new Random(3);
        var users = new Dictionary<string, int>();
        var (asked, answered) = (0, 0);
        for (var i = 0; i < 10_000; i++)
        {
            // The missing path is last in the list and can be drawn only every 50th turn, since
            // otherwise the upper bound leaves it out.
            var path = paths[random.Next(i % 50 == 0 ? paths.Length : paths.Length - 1)];
            switch (random.Next(5))
            {
                case 0:
                    if (Load(path) != null) users[path] = users.GetValueOrDefault(path) + 1;
                    break;
                case 1 or 2:
                    asked++;
                    ResManager.LoadAssetAsync<TextAsset>(path, text =>
                    {
                        answered++;
                        // The use is counted in the answer, which may come many turns after the
                        // request; a null answer takes no use.
                        if (text != null) users[path] = users.GetValueOrDefault(path) + 1;
                    });
                    break;
                // Only a use that is held is given back. Without one the guard fails and the
                // default case runs a frame instead.
                case 3 when users.GetValueOrDefault(path) > 0:
                    users[path]--;
                    ResManager.UnloadAssetObject(path);
                    break;
                default:
                    RunFrames(1);
                    break;
            }
        }
        // With loading in the background the number of frames is not known, so frames run until
        // each request has its answer. Only then does users hold every use to be given back.
        GameWorld.RunUntil(() =>
        {
            ResManager.OnUpdate();
            return answered == asked;
        });
        Assert.Equal(asked, answered);
        foreach (var (path, count) in users)
            for (var i = 0; i < count; i++) ResManager.UnloadAssetObject(path);
        Assert.Equal("", Open);
        Assert.Empty(ResManager.UsedAssets);
        Assert.All(GameWorld.TakeErrors(), static e => Assert.Contains("Assets/none.txt", e));
    }

    [Fact]
    public void Packs_that_need_each_other_end_too()
    {
        // Replaces both packs so that each needs the other. Opening either must stop at a pack
        // already being opened instead of following the needs for ever.
        content.Add("a.ab", ["b.ab"], ("Assets/a.txt", "a")).Add("b.ab", ["a.ab"], ("Assets/b.txt", "b"));
        ResManager.Init(null);
        var answer = "";
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => answer = text!.Text);
        RunFrames(5);
        Assert.Equal("a", answer);
        Assert.Equal("b", Load("Assets/b.txt"));
    }

    [Fact]
    public void Of_what_the_index_names_twice_the_first_counts()
    {
        // The second x.ab loses its needs, but its new asset "3" still goes to x.ab. Asset "2" is
        // then named twice, and y.ab comes too late for "1", which gives the three errors in this
        // order.
        AssetBundleManager.DoAssetBundleInfoManifest(new AssetBundleInfoManifest
        {
            assetBundleInfoList =
            [
                new() { bundleName = "x.ab", assets = ["1", "2"], deps = ["y.ab"] },
                new() { bundleName = "x.ab", assets = ["2", "3"], deps = ["z.ab"] },
                new() { bundleName = "y.ab", assets = ["1"] },
            ],
        });
        Assert.Equal(("x.ab", "x.ab", "x.ab"), (AssetBundleManager.GetBundleName("1"), AssetBundleManager.GetBundleName("2"), AssetBundleManager.GetBundleName("3")));
        Assert.Equal(["y.ab"], AssetBundleManager.GetAllDependencies("x.ab")!);
        var errors = GameWorld.TakeErrors();
        Assert.EndsWith("bundleInfoDict有重复的key ::: x.ab", errors[0]);
        Assert.EndsWith("assetToBundleMap有重复的key ::: 2", errors[1]);
        Assert.EndsWith("assetToBundleMap有重复的key ::: 1", errors[2]);
        Assert.Null(AssetBundleManager.GetAssetBundlePath(""));
        // The same string object comes back, so the path is made once and kept.
        Assert.Same(AssetBundleManager.GetAssetBundlePath("x.ab"), AssetBundleManager.GetAssetBundlePath("x.ab"));
    }

    [Fact]
    public void Unused_assets_go_every_half_hour_of_battle()
    {
        Load("Assets/a.txt");
        _ = Assets.Load<TextAsset>("Assets/c.txt");
        // Four frames make one second of game time, so half an hour, 1800 seconds, passes in 7200
        // frames. Outside battle even 1801 seconds clean nothing up.
        Time.FrameCap = 4;
        RunFrames(4 * 1801);
        Assert.True(Assets.IsLoaded("Assets/c.txt"));

        BattleSceneHelper.IsInBattleScene = true;
        // The time counts from the start of battle: one frame short of half an hour c.txt is still
        // loaded. The eight further frames let the clean-up finish.
        RunFrames((4 * 1800) - 1);
        Assert.True(Assets.IsLoaded("Assets/c.txt"));
        RunFrames(8);
        Assert.False(Assets.IsLoaded("Assets/c.txt"));
        // a.txt stays because ResManager still holds a use of it, while c.txt was loaded without
        // one.
        Assert.True(Assets.IsLoaded("Assets/a.txt"));
    }

    [Fact]
    public void A_clean_up_that_somebody_stops_is_not_the_last()
    {
        _ = Assets.Load<TextAsset>("Assets/c.txt");
        ResManager.UnloadAll();
        // Breaks off the first clean-up before it is done. The second call must start a new one
        // rather than take the old one to be still running.
        CoroutineMgr.instance.StopAllCoroutines();
        ResManager.UnloadAll();
        GameWorld.Run(seconds: 1.1);
        Assert.False(Assets.IsLoaded("Assets/c.txt"));
    }

    [Fact]
    public void Nothing_loads_before_the_start_or_without_an_index()
    {
        // Without the index Init answers false at once. Each of the three loads after it then
        // gives null and logs its own error, and the asynchronous one still calls back.
        File.Delete(content.AssetBundles + "android/assetinfomanifest.ab");
        bool? isLoaded = null;
        ResManager.Init(result => isLoaded = result);
        Assert.False(isLoaded);
        Assert.Null(Load("Assets/a.txt"));
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => isLoaded = text == null);
        Assert.True(isLoaded);
        Assert.Null(AssetBundleManager.LoadBundleSync("a.ab"));
        Assert.Equal(3, GameWorld.TakeErrors().Count(static e => e.Contains("资源系统还未初始化")));
    }

    [Fact]
    public void While_developing_assets_are_single_files()
    {
        // Assets now come from the replaced source by path, with no pack involved. The
        // asynchronous answer comes in a plain frame, without ResManager.OnUpdate.
        ClientConst.resLoadType = ResLoadType.EditorLocal;
        Assets.Source = new ScriptFiles(("Assets/a.txt", "single"));
        Assert.Equal("single", Load("Assets/a.txt"));
        var answer = "";
        ResManager.UnloadAssetObject("Assets/a.txt");
        ResManager.LoadAssetAsync<TextAsset>("Assets/a.txt", text => answer = text!.Text);
        GameWorld.RunFrames(1);
        Assert.Equal("single", answer);
    }
}
