using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Tavrin.Network;
using Tavrin.Preview;

// Draws assets into a picture, so that whoever writes them can look at them without playing up to them.
if (args.Contains("--help"))
{
    Console.WriteLine(PreviewOptions.Help);
    return 0;
}
try
{
    var options = PreviewOptions.Read(args);
    Folders.Data = Path.Combine(Path.GetTempPath(), "tavrin-preview");
    EngineLog.Written += static (_, text, _) => Console.Error.WriteLine(text);
    ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
    ComponentType.RegisterAll(typeof(GameMain).Assembly);
    if (!ContentTree.Build()) return 1;

    var assets = options.Paths.SelectMany(ContentTree.AssetsAt).Where(asset => asset.EndsWith(options.Only, StringComparison.Ordinal)).ToList();
    var fillsWindow = assets is [var only] && WindowShot.Suits(only, options);
    var size = fillsWindow ? options.Size ?? WindowShot.UsualSize : Studio.WindowSize;
    return DesktopHost.Run(new DesktopOptions { Width = (int)size.X, Height = (int)size.Y }, "Preview", host =>
    {
        if (fillsWindow) WindowShot.Save(host, assets[0], options);
        else new Sheets(options).Of(assets).Save(options.Output);
        FrameLoop.Quit();
    });
}
catch (PreviewException refused)
{
    Console.Error.WriteLine(refused.Message);
    return 2;
}
