/*
 * Writes packs to a file on disk, reads them back and checks what a caller gets from whole,
 * damaged and closed ones. Write turns paths and bytes into that file, and the tests then open it
 * through Pack itself or through PackedContent and Assets. They share the one path, so they must
 * not run side by side; xUnit runs the tests of one class one after another.
 */
using System.Text;

namespace Tavrin.Engine.Tests;

public class PackTests
{
    static string file => Path.Combine(Folders.Data, "test.ab");

    static byte[] Write(params (string Path, byte[] Bytes)[] assets)
    {
        var bytes = PackWriter.ToBytes(assets.Select(a => KeyValuePair.Create(a.Path, a.Bytes)));
        File.WriteAllBytes(file, bytes);
        return bytes;
    }

    /// <summary>
    /// The fixed seed gives the same bytes in every run, and random bytes hardly compress, which
    /// the size check below counts on.
    /// </summary>
    static byte[] Noise(int length, int seed = 1)
    {
        var bytes = new byte[length];
        new Random(seed).NextBytes(bytes);
        return bytes;
    }

    [Fact]
    public void Every_asset_comes_back_and_equal_assets_give_equal_packs()
    {
        (string Path, byte[] Bytes)[] assets =
        [
            ("Assets/b.txt", "small"u8.ToArray()), ("Assets/UI/a.txt", new byte[200_000]), ("Assets/UI/noise.bytes", Noise(100_000)), ("Assets/empty.txt", []),
            .. Enumerable.Range(0, 500).Select(i => ($"Assets/many/{i}.txt", Encoding.UTF8.GetBytes(new string('x', i)))),
        ];
        var bytes = Write(assets);
        // The same assets in reverse order must give the same bytes, so the order of the input may
        // not reach the file.
        Assert.Equal(bytes, Write([.. assets.Reverse()]));
        // The 100,000 bytes of noise cannot shrink, which sets the lower end. The zeros and the
        // runs of x add 324,750 bytes more, so the upper end holds only if those are compressed.
        Assert.InRange(bytes.Length, 100_000, 160_000);

        using var pack = Pack.Open(file)!;
        // Reading ignores case, while the listings below give the paths in the case they were
        // written with.
        Assert.All(assets, a => Assert.Equal(a.Bytes, pack.Read(a.Path.ToLowerInvariant())!.Value));
        Assert.Equal(["Assets/UI/a.txt", "Assets/UI/noise.bytes"], pack.List("Assets/UI"));
        Assert.Equal(assets.Select(a => a.Path).Order(StringComparer.Ordinal), pack.List(""));
        Assert.Null(pack.Read("Assets/UI"));
    }

    [Fact]
    public void A_damaged_pack_gives_no_wrong_bytes()
    {
        byte[][] assets = [new byte[3000], Noise(300), Noise(70_000)];
        var whole = Write(("Assets/a.txt", assets[0]), ("Assets/b.txt", assets[1]), ("Assets/c.bytes", assets[2]));
        // Damages the first 400 bytes one at a time and then one byte in 97. XOR with a value
        // other than zero changes the byte for certain.
        for (var i = 0; i < 4000; i += i < 400 ? 1 : 97)
        {
            var damaged = whole.ToArray();
            damaged[i] ^= 0x55;
            File.WriteAllBytes(file, damaged);
            var isWhole = Pack.IsWhole(file);
            if (Pack.Open(file) is not { } pack)
            {
                Assert.False(isWhole);
                continue;
            }
            var failed = 0;
            using (pack)
                foreach (var path in pack.List(""))
                    try
                    {
                        var bytes = pack.Read(path)!.Value.ToArray();
                        // Compared with all three assets and not just the one of this path, so a
                        // path that was itself changed may still lead to whole bytes.
                        Assert.Contains(assets, asset => asset.AsSpan().SequenceEqual(bytes));
                    }
                    catch (InvalidDataException)
                    {
                        // Seen, as it should be.
                        failed++;
                    }
            // IsWhole must agree with reading everything: true exactly when no read failed.
            Assert.Equal(failed == 0, isWhole);
        }
        File.WriteAllBytes(file, whole);
        Assert.True(Pack.IsWhole(file));
        File.WriteAllBytes(file, whole[..^1]);
        Assert.Null(Pack.Open(file));
        File.WriteAllBytes(file, []);
        Assert.Null(Pack.Open(file));
        Assert.Null(Pack.Open(file + ".none"));
        Assert.NotEmpty(GameWorld.TakeErrors());
    }

    [Fact]
    public void Assets_are_found_while_their_pack_is_open()
    {
        Assets.Source = new MemorySource { Files = { ["Assets/a.txt"] = "loose"u8.ToArray(), ["BuiltIn/b.txt"] = "built in"u8.ToArray() } };
        var content = new PackedContent(Assets.Source);
        Assets.Source = content;
        Write(("Assets/a.txt", "packed"u8.ToArray()));
        // The wrapped source has this path too, but without an open pack it is not found: null and
        // one error. Built-in paths still reach the wrapped source, as the load of "b" shows.
        Assert.Null(Assets.Load<TextAsset>("Assets/a.txt"));
        Assert.Single(GameWorld.TakeErrors());

        var opening = Pack.OpenAsync(file);
        GameWorld.RunFrames(1);
        content.Add(opening.Result!);
        var text = Assets.Load<TextAsset>("Assets/a.txt")!;
        Assert.Equal("packed", text.Text);
        Assert.Equal("built in", Assets.LoadBuiltIn<TextAsset>("b")!.Text);

        content.Remove(opening.Result!);
        opening.Result!.Dispose();
        Assert.False(opening.Result!.IsOpen);
        Assert.False(Assets.IsLoaded("Assets/a.txt"));
        // A closed pack answers null instead of throwing, and text that was loaded before keeps
        // its content.
        Assert.Null(opening.Result!.Read("Assets/a.txt"));
        Assert.Equal("packed", text.Text);
    }

    [Fact]
    public void A_sweep_forgets_what_nobody_holds()
    {
        _ = new MemorySource { Files = { ["Assets/held.txt"] = [1], ["Assets/left.txt"] = [2] } };
        var held = Load("Assets/held.txt");
        Load("Assets/left.txt");
        Assets.UnloadUnused();
        Assert.Equal((true, false), (Assets.IsLoaded("Assets/held.txt"), Assets.IsLoaded("Assets/left.txt")));
        // Besides checking for the same instance, this use of held keeps it reachable during the
        // sweep.
        Assert.Same(held, Assets.Load<TextAsset>("Assets/held.txt"));
    }

    /// <summary>
    /// Without inlining, the result that the test drops cannot linger in the test's own stack frame
    /// and keep the asset alive.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static TextAsset? Load(string path) => Assets.Load<TextAsset>(path);
}
