using Tavrin.Engine.Desktop;
using Tavrin.Sample;

var arguments = args.ToList();
if (DesktopOptions.Take(arguments, out var error) is not { } options || arguments.Count > 0)
{
    Console.Error.WriteLine(error != "" ? error : $"Unknown argument '{arguments[0]}'. What there is:\n{DesktopOptions.Help}");
    return 2;
}
return DesktopHost.Run(options, "Sample", static _ => { SampleScene.Build(); });
