namespace Tavrin.Engine.Tests;

public class DeviceStoreTests
{
    [Fact]
    public void Values_survive_a_restart_and_a_damaged_file_begins_anew()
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

        File.WriteAllText(Path.Combine(Folders.Data, "device.json"), "{ broken");
        GameWorld.Restart();
        Assert.False(DeviceStore.Has("level"));
    }
}
