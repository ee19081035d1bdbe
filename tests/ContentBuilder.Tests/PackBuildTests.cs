using System.Security.Cryptography;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class PackBuildTests
{
    readonly ContentFolder folder = new(withPacks: true);

    public PackBuildTests()
    {
        folder.Write("Assets/GameAssets/UI/row.prefab", "object: row\ncomponents: [Lamp: { Icon: Assets/GameAssets/Icons/row.png }]");
        folder.Write("Assets/GameAssets/Icons/a.prefab", "object: a\ncomponents: [Lamp: { Icon: Assets/a.png }]");
        folder.Write("Assets/GameAssets/Icons/row.png", Png.Encode(1, 1, [1, 2, 3, 4]));
        folder.Write("Assets/GameAssets/Env/rock.txt", "rock");
        folder.Write("Assets/a.png", Png.Encode(1, 1, [1, 2, 3, 4]));
        folder.Write("Lua/common/common.lua", "return 1");
        folder.Write("Tables/Rank.table", "Id:int\tName:string\n1\tGold");
        folder.Write("../protocol/cmd.bytes", "cmd");
    }

    string[] PackNames => [.. folder.Results().Keys.Where(static f => f.EndsWith(".ab")).Select(Path.GetFileName).Order(StringComparer.Ordinal)!];

    Pack Open(string pack) => Pack.Open(Path.Combine(folder.To, "AssetBundles/android", pack))!;

    AssetBundleInfo[] Index()
    {
        using var index = Open("assetinfomanifest.ab");
        return JsonSerializer.Deserialize<AssetBundleInfoManifest>(index.Read("Assets/GameAssets/AssetInfoManifest.json")!.Value.Span, FieldJson.Options)!.assetBundleInfoList!;
    }

    [Fact]
    public void Everything_that_the_game_loads_lies_in_packs_with_lists_of_them()
    {
        Assert.Equal("", folder.Build().Errors);
        Assert.Equal(["assetinfomanifest.ab", "common.ab", "env.ab", "gamelua32.ab", "gamelua64.ab", "icons.ab", "lua32.ab", "lua64.ab", "pb_32_64.ab", "ui.ab"], PackNames);

        var index = Index().ToDictionary(static p => p.bundleName);
        Assert.Equal(["icons.ab"], index["ui.ab"].deps!);
        Assert.Equal(["common.ab"], index["icons.ab"].deps!);
        Assert.Equal(["Assets/GameAssets/Lua/platform_64/gamelua/common/common.bytes"], index["gamelua64.ab"].assets!);
        Assert.Equal(["Assets/GameAssets/Lua/platform_64/lua/Configs.bytes"], index["lua64.ab"].assets!);
        Assert.Equal(["Assets/ScriptsLua/PB/cmd.bytes"], index["pb_32_64.ab"].assets!);
        foreach (var (name, pack) in index)
        {
            using var file = Open(name);
            Assert.Equal(pack.assets, file.List(""));
        }

        var manifest = BundleRoot.Parse(File.ReadAllText(Path.Combine(folder.To, "AssetBundles/resMain.json")))!;
        Assert.Equal("android", manifest.name);
        Assert.Equal(PackNames, manifest.bUnits!.Select(static u => u.bName!).Order(StringComparer.Ordinal));
        foreach (var unit in manifest.bUnits!)
        {
            var bytes = File.ReadAllBytes(Path.Combine(folder.To, "AssetBundles", unit.pName!, unit.bName!));
            Assert.Equal((bytes.Length, Convert.ToHexStringLower(SHA256.HashData(bytes))), (unit.size, unit.sha256));
        }
    }

    [Fact]
    public void The_list_of_packs_tells_one_build_from_another()
    {
        string[] marks = [Mark(), Mark("../program/Main.cs", "program"), Mark("Tables/Rank.table", "Id:int\tName:string\n1\tSilver"), Mark(), Mark("../program/Main.cs~", "a draft")];
        Assert.NotEqual(marks[0].Split('-')[0], marks[1].Split('-')[0]);
        Assert.Equal(marks[0].Split('-')[1], marks[1].Split('-')[1]);
        Assert.Equal(marks[1].Split('-')[0], marks[2].Split('-')[0]);
        Assert.NotEqual(marks[1].Split('-')[1], marks[2].Split('-')[1]);
        Assert.Equal([marks[2], marks[2]], marks[3..]);

        string Mark(string path = "Env/stone.txt", string text = "stone")
        {
            folder.Write(path, text);
            Assert.Equal("", folder.Build().Errors);
            return BundleRoot.Parse(File.ReadAllText(Path.Combine(folder.To, "AssetBundles/resMain.json")))!.ver!;
        }
    }

    [Fact]
    public void Only_packs_with_changes_are_built_anew_and_the_bytes_depend_on_the_sources_alone()
    {
        folder.Build();
        Assert.Equal((0, ""), folder.Build());
        folder.Write("Assets/GameAssets/Env/rock.txt", "a larger rock");
        Assert.Equal((2, ""), folder.Build());
        File.Delete(Path.Combine(folder.From, "Assets/GameAssets/Env/rock.txt"));
        Assert.Equal((0, ""), folder.Build());
        Assert.DoesNotContain("env.ab", PackNames);
        Assert.DoesNotContain(Index(), static p => p.bundleName == "env.ab");

        var first = folder.Results();
        Directory.Delete(folder.To, recursive: true);
        folder.Build();
        Assert.Equal(first, folder.Results());
    }

    [Fact]
    public void Packs_that_need_each_other_become_one()
    {
        folder.Write("Assets/GameAssets/Icons/b.prefab", "object: b\ncomponents: [Lamp: { Icon: Assets/GameAssets/UI/b.png }]");
        folder.Write("Assets/GameAssets/UI/b.png", Png.Encode(1, 1, [1, 2, 3, 4]));
        Assert.Equal("", folder.Build().Errors);
        Assert.DoesNotContain("ui.ab", PackNames);
        var merged = Index().Single(static p => p.bundleName == "icons.ab");
        Assert.Equal(5, merged.assets!.Length);
        Assert.Equal(["common.ab"], merged.deps!);
    }
}
