using Tavrin.Bench;
using Tavrin.Engine;

/// <summary>The runtime calls this, by its name, in each process of the game that is given this assembly in DOTNET_STARTUP_HOOKS.</summary>
static class StartupHook
{
    public const string SpeedVariable = "CROWD_SPEED";

    public static void Initialize()
    {
        // The command line knows no slow motion, and is read after this.
        var speed = double.Parse(Environment.GetEnvironmentVariable(SpeedVariable)!);
        FrameLoop.Receive.Add(() => FrameLoop.Speed = speed);

        var arguments = Environment.GetCommandLineArgs();
        if (arguments is [_, "server", ..]) ServerProbe.Start(dataFolder: arguments[Array.IndexOf(arguments, "--data") + 1]);
    }
}
