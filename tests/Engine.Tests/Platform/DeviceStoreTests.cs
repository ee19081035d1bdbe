namespace Tavrin.Engine.Tests;

public class DeviceStoreTests
{
    [Fact]
    public void Values_survive_a_restart_and_a_damaged_file_begins_anew()
    {
        DeviceStore.SetInt("level", 3);
        DeviceStore.SetString("name", "雪 \"x\"");
        DeviceStore.SetFloat("volume", 0.25f);
        GameWorld.RunFrames(1);
        Statics.Reset();
        Assert.Equal((3, "雪 \"x\"", 0.25f), (DeviceStore.GetInt("level"), DeviceStore.GetString("name"), DeviceStore.GetFloat("volume")));
        Assert.Equal(7, DeviceStore.GetInt("name", 7));

        File.WriteAllText(Path.Combine(Folders.Data, "device.json"), "{ broken");
        Statics.Reset();
        Assert.False(DeviceStore.Has("level"));
    }
}
