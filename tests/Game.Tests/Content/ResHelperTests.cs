/*
 * Checks the helpers that sit on top of ResManager: single assets and copies of templates, scenes,
 * batches, named asset lists, short file names, and loading from scripts. The constructor puts
 * four small packs in place and starts ResManager on them. Loads that do not finish at once are
 * carried on by RunFrames, which calls ResManager.OnUpdate and then runs a frame.
 */
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

public sealed class ResHelperTests
{
    /// <summary>
    /// Each pack holds another kind of asset and needs no other pack, so the open packs show
    /// directly what is in use.
    /// </summary>
    readonly PackFolder content = new PackFolder()
        .Add("a.ab", "Assets/crate.prefab", new TemplateFormat().ToBytes(new TemplateNode { Name = "crate", Position = new(1, 2, 3) }))
        .Add("b.ab", "Assets/Move/Run.clip", new ClipFormat().ToBytes(new AnimationClip { Length = 2 }))
        .Add("c.ab", "Assets/hall.scene", new SceneFormat().ToBytes([new TemplateNode { Name = "hall" }]))
        .Add("d.ab", ("Assets/a.txt", "a"), ("Assets/b.txt", "b"));

    public ResHelperTests()
    {
        content.Use();
        ResManager.Init(null);
    }

    /// <summary>
    /// Eight rounds are enough for the loads in these tests to finish.
    /// </summary>
    static void RunFrames()
    {
        for (var i = 0; i < 8; i++)
        {
            ResManager.OnUpdate();
            GameWorld.RunFrames(1);
        }
    }

    [Fact]
    public void Each_copy_of_a_template_counts()
    {
        var shelf = new SceneObject("shelf");
        var first = ResHelper.LoadGameObject("Assets/crate.prefab", shelf.Transform)!;
        SceneObject? second = null;
        // The template is already loaded, so the callback runs within this call and second is set
        // without any frame.
        ResHelper.LoadGameObjectAsync("Assets/crate.prefab", null, crate => second = crate);
        Assert.Equal((shelf, new(1, 2, 3)), (first.Transform.Parent!.SceneObject, first.Transform.LocalPosition));
        Assert.Null(second!.Transform.Parent);
        // Two copies mean two uses: the pack stays open after the first is given back and closes
        // after the second. The copies themselves live on.
        ResHelper.UnloadAsset("Assets/crate.prefab");
        Assert.Single(AssetBundleManager.OpenBundles);
        ResHelper.UnloadAsset("Assets/crate.prefab");
        Assert.Empty(AssetBundleManager.OpenBundles);
        Assert.True(first.IsAlive());
    }

    [Fact]
    public void Nothing_is_made_for_a_parent_that_went_during_the_load()
    {
        var shelf = new SceneObject("shelf");
        var answers = new List<SceneObject?>();
        ResHelper.LoadGameObjectAsync("Assets/crate.prefab", shelf.Transform, answers.Add);
        // The parent goes after the request but before its answer. The callback must still come,
        // with null, and the use must be given back.
        shelf.DestroyNow();
        RunFrames();
        Assert.Equal([null], answers);
        Assert.Empty(ResManager.UsedAssets);
    }

    [Fact]
    public void Without_a_path_nobody_is_called()
    {
        // An empty path gives null, or for the asynchronous calls no callback at all, and logs an
        // error. A path that merely does not exist is named in its error instead.
        Assert.Null(ResHelper.LoadSprite(""));
        Assert.Null(ResHelper.LoadGameObject(""));
        ResHelper.LoadSpriteAsync("", _ => Assert.Fail());
        ResHelper.LoadGameObjectAsync("", null, _ => Assert.Fail());
        RunFrames();
        Assert.All(GameWorld.TakeErrors(), static e => Assert.EndsWith("assetPath为空", e));

        Assert.Null(ResHelper.LoadGameObject("Assets/none.prefab"));
        Assert.Contains("Assets/none.prefab", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>
    /// The pack holds Run.clip, so a request for Run.FBX must have its extension exchanged before
    /// the lookup.
    /// </summary>
    [Fact]
    public void Clips_go_by_the_file_that_they_were_drawn_in() => Assert.Equal(2, ResHelper.LoadAnimationClip("Assets/Move/Run.FBX")!.Length);

    [Fact]
    public void Scenes_come_from_their_packs()
    {
        var answers = new List<(string, bool)>();
        SceneLoaderHelper.LoadSceneAsync("Assets/hall.scene", (name, isLoaded) => answers.Add((name, isLoaded)), onTop: true);
        SceneLoaderHelper.LoadSceneAsync("Assets/none.scene", (name, isLoaded) => answers.Add((name, isLoaded)), onTop: true);
        RunFrames();
        // The missing scene was asked for second but answers first, since its failure needs no
        // loading.
        Assert.Equal([("Assets/none.scene", false), ("Assets/hall.scene", true)], answers);
        Assert.NotNull(Scenes.FindObject("hall"));
        SceneLoaderHelper.UnloadSceneAsync("Assets/hall.scene");
        Assert.Null(Scenes.FindObject("hall"));
        // Unloading removes the scene's objects but leaves its pack open.
        Assert.Equal(["c.ab"], AssetBundleManager.OpenBundles);
        Assert.Single(GameWorld.TakeErrors());

        // The first helper keeps the last folder with the file name, the second the file name
        // alone; without a folder both give the same.
        Assert.Equal(("b/c.scene", "c.scene"), (SceneLoaderHelper.getSceneReferceNameFromPath("a/b/c.scene"), SceneLoaderHelper.getSceneNameFromPath("a/b/c.scene")));
        Assert.Equal("c.scene", SceneLoaderHelper.getSceneReferceNameFromPath("c.scene"));
    }

    [Fact]
    public void A_batch_tells_whether_all_were_there()
    {
        var progress = new List<float>();
        // Starts as null, so the check for false also fails if the callback never came.
        bool? isWhole = null;
        var request = new MulLoadeRequest(["Assets/a.txt", "Assets/none.txt", "Assets/b.txt"], all => isWhole = all, progress.Add);
        request.BeginLoader();
        RunFrames();
        // A failed asset counts as progress too: the missing second one still moves the bar from
        // 1/3 to 2/3.
        Assert.Equal([1 / 3f, 2 / 3f, 1], progress);
        Assert.False(isWhole);
        Assert.Equal(["Assets/none.txt"], request.failedList);
        GameWorld.TakeErrors();

        // An empty batch calls neither callback, so a caller must not wait for one.
        new MulLoadeRequest([], _ => Assert.Fail(), _ => Assert.Fail()).BeginLoader();
    }

    [Fact]
    public void A_list_finds_its_first_asset_of_a_name()
    {
        var (first, sprite) = (new TextAsset([]), new Sprite(new Texture(1, 1, new byte[4])));
        // Both entries are named "a" and the first wins. The list's aType decides whether its
        // asset or its assetSpt is returned.
        var list = new CommonAssetsData { assetList = [new() { name = "a", asset = first, assetSpt = sprite }, new() { name = "a", asset = new TextAsset([]) }] };
        AssetsManager.Instance.assetDict["icons"] = list;
        Assert.Same(first, AssetsManager.Instance.GetRes("icons", "a"));
        list.aType = ECommonAssetType.sprite;
        Assert.Same(sprite, AssetsManager.Instance.GetRes<Sprite>("icons", "a"));
        Assert.Null(AssetsManager.Instance.GetRes("icons", "b"));
        Assert.Null(AssetsManager.Instance.GetRes("none", "a"));
    }

    [Fact]
    public void A_file_has_a_short_name()
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Folders.Data, "UI")).FullName, "Row.prefab");
        File.WriteAllText(file, "");
        // Of the full path only the last folder and the name without extension remain, or just the
        // name when the flag is true.
        Assert.Equal(("UI/Row", "Row"), (ResUtil.getReferceNameByAssetPath(file, false), ResUtil.getReferceNameByAssetPath(file, true)));
        // The file must exist: for "Row.prefabx" the answer is "" and one error is logged.
        Assert.Equal("", ResUtil.getReferceNameByAssetPath(file + "x", false));
        Assert.Single(GameWorld.TakeErrors());
    }

    [Fact]
    public void Scripts_load_assets_too()
    {
        // The synchronous load sets loaded first, and the later callback appends to it, so the
        // final text shows that both gave an object.
        ScriptFiles.Start("""
            return { Start = function()
                loaded = type(ResHelper.LoadTextAsset("Assets/a.txt"))
                ResHelper.LoadTextAssetAsync("Assets/b.txt", function(text) loaded = loaded .. " " .. type(text) end)
            end }
            """);
        RunFrames();
        Assert.Equal("userdata userdata", LuaManager.instance!.lua!.Run<string>("return loaded"));
        // The pack is opened by its full path, and the caller has to dispose of it.
        using var pack = LuaHelper.GetLuaTexts(content.AssetBundles + "android/d.ab");
        Assert.Equal(2, pack!.List("").Count);
    }
}
