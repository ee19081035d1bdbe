/*
 * Starts the sample; ListScene takes its option out first, because any argument left after
 * DesktopOptions ends the program with code 2 and the help.
 */
using Tavrin.Engine.Desktop;
using Tavrin.Sample;
using Tavrin.Sample.Lists;

var arguments = args.ToList();
var level = ListScene.Take(arguments);
if (DesktopOptions.Take(arguments, out var error) is not { } options || arguments.Count > 0)
{
    Console.Error.WriteLine(error != "" ? error : $"Unknown argument '{arguments[0]}'. What there is:\n{DesktopOptions.Help}\n{ListScene.Help}");
    return 2;
}
return DesktopHost.Run(options, "Sample", _ =>
{
    SampleScene.Build();
    if (level is { } quality) ListScene.Build(quality);
});
