/*
 * Checks that the device's stored values outlive restarts, damaged files, failed writes and a
 * second window writing the same file. Tests set values through DeviceStore, change device.json
 * behind its back, and use GameWorld.Restart to make the store read its file afresh. Where the
 * file is unusable, the values must come from a copy, or the loss must be reported through
 * TakeFault.
 */
using System.Text.Json.Nodes;

namespace Tavrin.Engine.Tests;

public class DeviceStoreTests
{
    static string FilePath => Path.Combine(Folders.Data, "device.json");

    [Fact]
    public void Values_survive_a_restart()
    {
        DeviceStore.SetInt("level", 3);
        DeviceStore.SetString("name", "雪 \"x\"");
        DeviceStore.SetFloat("volume", 0.25f);
        DeviceStore.SetFloat("broken", float.NaN);
        // A whole number can be read as a float. NaN, which JSON has no number for, is not kept,
        // so the fallback of 1 comes back.
        Assert.Equal((3f, 1f), (DeviceStore.GetFloat("level"), DeviceStore.GetFloat("broken", 1)));
        GameWorld.RunFrames(1);
        GameWorld.Restart();
        Assert.Equal((3, "雪 \"x\"", 0.25f), (DeviceStore.GetInt("level"), DeviceStore.GetString("name"), DeviceStore.GetFloat("volume")));
        // A text read as a number gives the fallback and does not fail.
        Assert.Equal(7, DeviceStore.GetInt("name", 7));
        Assert.Equal((3f, 1f), (DeviceStore.GetFloat("level"), DeviceStore.GetFloat("broken", 1)));
        Assert.Equal(EStoreFault.None, DeviceStore.TakeFault());
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(FilePath));
    }

    [Theory]
    [InlineData("{ broken")]
    [InlineData("null")]
    [InlineData("""{ "name": "a", "name": "b" }""")]
    [InlineData("""{ "name": "\ud800" }""")]
    [InlineData("""{ "\ud800": 1 }""")]
    public void A_damaged_file_without_a_copy_is_set_aside_and_all_begins_anew(string text)
    {
        // Written before the store is first used in this test, so no good copy exists. Besides
        // broken syntax, the cases cover a bare null, a key given twice, and half a surrogate pair
        // in a value or a key.
        File.WriteAllText(FilePath, text);

        Assert.Equal("none", DeviceStore.GetString("name", "none"));
        // Taking a fault clears it, so the second call finds none.
        Assert.Equal((EStoreFault.Lost, EStoreFault.None), (DeviceStore.TakeFault(), DeviceStore.TakeFault()));
        Assert.Equal(text, File.ReadAllText(Path.Combine(Folders.Data, "device.damaged.json")));
    }

    [Fact]
    public void Whatever_byte_or_line_is_damaged_the_values_stay()
    {
        DeviceStore.SetString("name", "Ann");
        DeviceStore.SetInt("level", 3);
        GameWorld.Restart();
        // Both are read once, so each round damages the good contents and the damage does not add
        // up.
        var (whole, lines) = (File.ReadAllBytes(FilePath), File.ReadAllLines(FilePath));
        for (var i = 0; i < whole.Length; i++) Damage(() => File.WriteAllBytes(FilePath, [.. whole[..i], (byte)(whole[i] ^ 1), .. whole[(i + 1)..]]));
        for (var i = 0; i < lines.Length; i++) Damage(() => File.WriteAllLines(FilePath, [.. lines[..i], .. lines[(i + 1)..]]));
        Damage(() => File.Delete(FilePath));

        static void Damage(Action damage)
        {
            damage();
            GameWorld.Restart();
            Assert.Equal(("Ann", 3), (DeviceStore.GetString("name"), DeviceStore.GetInt("level")));
        }
    }

    [Fact]
    public void A_file_that_cannot_be_written_is_told_once_and_tried_again()
    {
        DeviceStore.SetString("name", "Ann");
        // Nothing can take the place of a folder that holds something.
        var inTheWay = Directory.CreateDirectory(Path.Combine(FilePath, "in the way")).Parent!;
        GameWorld.RunUntil(static () => DeviceStore.TakeFault() == EStoreFault.Unsaved, "the fault");
        inTheWay.Delete(recursive: true);
        GameWorld.Restart();
        // The name was set only once, so the store must have held on to it through the failed
        // write.
        Assert.Equal("Ann", DeviceStore.GetString("name"));
    }

    /// <summary>Files that another window of the same player has written.</summary>
    [Fact]
    public void Two_windows_of_a_player_keep_what_either_has_saved()
    {
        DeviceStore.SetString("profile", """{"Name":"Ann","Home":{"1":100}}""");
        GameWorld.RunUntil(static () => File.Exists(FilePath), "the first file");
        File.WriteAllText(FilePath, """{ "profile": "{\"Name\":\"Ann\",\"Home\":{\"1\":100,\"2\":200}}", "language": "English" }""");
        // This window does not know of the second Home entry yet. It changes only the name,
        // starting from the text that both had in common.
        DeviceStore.SetString("profile", """{"Name":"Bea","Home":{"1":100}}""");
        GameWorld.RunUntil(static () => DeviceStore.Has("language"), "what the other window has saved");

        // Also while nothing changes here.
        File.WriteAllText(FilePath, File.ReadAllText(FilePath).Replace("English", "Deutsch").Replace("#proof", "old"));
        // The edit also renames the proof's key, so the file arrives without a proof and must
        // still be accepted.
        GameWorld.RunUntil(static () => DeviceStore.GetString("language") == "Deutsch", "the next change");
        GameWorld.Restart();
        // The profile is merged inside its own JSON text: Bea comes from here, entry 2 from the
        // other window, and neither save wipes out the other.
        Assert.Equal(("""{"Name":"Bea","Home":{"1":100,"2":200}}""", "Deutsch"), (DeviceStore.GetString("profile"), DeviceStore.GetString("language")));
    }

    /// <summary>The first versions took the proof for a value like any other, and kept it as it was.</summary>
    [Fact]
    public void What_an_older_version_has_changed_stays()
    {
        DeviceStore.SetString("name", "Ann");
        GameWorld.Restart();
        var values = JsonNode.Parse(File.ReadAllText(FilePath))!;
        Assert.NotNull(values["#proof"]);
        // The proof stays as it was made for Ann. Unlike a flipped byte, this change must be kept
        // and not undone from the copy.
        values["name"] = "Bea";
        File.WriteAllText(FilePath, values.ToJsonString(new() { WriteIndented = true }));
        GameWorld.Restart();
        Assert.Equal(("Bea", EStoreFault.None), (DeviceStore.GetString("name"), DeviceStore.TakeFault()));

        // The copy has it too.
        GameWorld.Restart();
        // This cannot be parsed, so Bea can only come from the copy, which must have taken over
        // the changed value by now.
        File.WriteAllText(FilePath, "{");
        GameWorld.Restart();
        Assert.Equal("Bea", DeviceStore.GetString("name"));
    }
}
