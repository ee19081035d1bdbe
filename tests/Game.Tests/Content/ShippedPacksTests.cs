/*
 * Checks that ShippedPacks compares the packs on disk with the manifest resMain.json and lists
 * those that fail, in the manifest's order. Folders.Content must point to the test's own folder
 * before Check runs.
 */
using System.Security.Cryptography;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

public class ShippedPacksTests
{
    [Fact]
    public void Packs_that_are_missing_or_damaged_are_named()
    {
        Folders.Content = Path.Combine(Folders.Data, "content");
        var packs = Directory.CreateDirectory(Path.Combine(Folders.Content, "AssetBundles", "set")).FullName;
        // Every unit expects the size and hash of "good". "goot" also has 4 bytes, so only its
        // hash gives it away.
        BundleUnitModel[] units = [.. ((string[])["good.ab", "bad.ab", "gone.ab"]).Select(static name =>
            new BundleUnitModel { pName = "set", bName = name, size = 4, sha256 = Convert.ToHexStringLower(SHA256.HashData("good"u8)) })];
        File.WriteAllText(Path.Combine(packs, "..", "resMain.json"), new BundleRoot { name = "set", bUnits = units }.ToJson());
        File.WriteAllText(Path.Combine(packs, "good.ab"), "good");
        File.WriteAllText(Path.Combine(packs, "bad.ab"), "goot");

        ShippedPacks.Check();
        Assert.Equal("bad.ab, gone.ab", ShippedPacks.Damaged);
    }
}
