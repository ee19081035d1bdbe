namespace Tavrin.Engine.Tests;

public class DeviceTests
{
    /// <summary>Addresses come from servers and scripts. Nothing in them counts as a file, an option or a command.</summary>
    [Theory]
    [InlineData("https://example.com/a b?c=$(ls)&d='e'", "https://example.com/a%20b?c=$(ls)&d='e'")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/etc/passwd", null)]
    [InlineData("--help", null)]
    public void Only_web_addresses_are_opened(string url, string? opened)
    {
        var seen = Path.Combine(Folders.Data, "seen");
        SystemPrograms.Add("xdg-open", $"printf '%s\\n' \"$@\" >{seen}.part && mv {seen}.part {seen}");

        Assert.Equal(opened != null, Device.OpenUrl(url));

        if (opened == null) return;
        GameWorld.RunUntil(() => File.Exists(seen));
        Assert.Equal([opened], File.ReadAllLines(seen));
    }
}
