using Tavrin.WindowChecks;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;

// Draws small scenes in a real window and looks at their pixels. One line a check; the exit code counts the failures.
var failed = 0;
var options = new DesktopOptions { Width = 320, Height = 240 };
var opened = DesktopHost.Run(options, "Window checks", host =>
{
    foreach (var (name, check) in Checks.All)
    {
        Scenes.Active = Scenes.New(name);
        Atmosphere.HasFog = false;
        Quality.Select(2);
        var problem = Run(check, host);
        Scenes.Close(Scenes.Active);
        Console.WriteLine($"{name}: {problem ?? "ok"}");
        if (problem != null) failed++;
    }
    FrameLoop.Quit();
});
return opened != 0 ? opened : failed;

static string? Run(Action<DesktopHost> check, DesktopHost host)
{
    try
    {
        check(host);
        return null;
    }
    catch (Exception error)
    {
        return error is CheckFailed ? error.Message : error.ToString();
    }
}
