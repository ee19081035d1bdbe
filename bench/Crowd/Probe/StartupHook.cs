using Tavrin.Bench;

/// <summary>The runtime calls this, by its name, in each process of the game that is given this assembly in DOTNET_STARTUP_HOOKS.</summary>
static class StartupHook
{
    public static void Initialize()
    {
        var arguments = Environment.GetCommandLineArgs();
        if (arguments is [_, "server", ..]) ServerProbe.Start(dataFolder: arguments[Array.IndexOf(arguments, "--data") + 1]);
    }
}
