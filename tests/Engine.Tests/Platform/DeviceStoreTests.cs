namespace Tavrin.Engine.Tests;

public class DeviceStoreTests
{
    [Fact]
    public void Values_survive_a_restart()
    {
        DeviceStore.SetInt("level", 3);
        DeviceStore.SetString("name", "雪 \"x\"");
        DeviceStore.SetFloat("volume", 0.25f);
        DeviceStore.SetFloat("broken", float.NaN);
        Assert.Equal((3f, 1f), (DeviceStore.GetFloat("level"), DeviceStore.GetFloat("broken", 1)));
        GameWorld.RunFrames(1);
        GameWorld.Restart();
        Assert.Equal((3, "雪 \"x\"", 0.25f), (DeviceStore.GetInt("level"), DeviceStore.GetString("name"), DeviceStore.GetFloat("volume")));
        Assert.Equal(7, DeviceStore.GetInt("name", 7));
        Assert.Equal((3f, 1f), (DeviceStore.GetFloat("level"), DeviceStore.GetFloat("broken", 1)));
    }

    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{ "name": "a", "name": "b" }""")]
    [InlineData("""{ "name": "\ud800" }""")]
    [InlineData("""{ "\ud800": 1 }""")]
    public void A_damaged_file_begins_anew(string text)
    {
        File.WriteAllText(Path.Combine(Folders.Data, "device.json"), text);

        Assert.Equal("none", DeviceStore.GetString("name", "none"));
    }
}
