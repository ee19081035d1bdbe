/*
 * Starts the client and takes it through the lobby into a battle, so that benchmarks can measure
 * frames with the HUD open. The constructor returns once the player's controls are there and the
 * loading view is gone. After that, callers step frames with Run, reach the HUD through Hud and
 * print differences between two measurements with Report. Dispose removes the temporary data
 * folder.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>The shipped client without a window, standing on the shooting range.</summary>
sealed class TrainingRun : IDisposable
{
    public TrainingRun()
    {
        // Set before the scene loads, so that what the client stores lands in a folder of this
        // run.
        Folders.Data = Directory.CreateTempSubdirectory("training-bench").FullName;
        Assets.LoadsInBackground = false;
        ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Scenes.Load("ClientMain");
        while (LuaManager.instance == null || LuaManager.getViewObj("LobbyView") == null) Run(1);
        // The lobby has to be open first, which the loop above waits for by running frames.
        LuaManager.instance.lua!.Run("require('Battle').host(Configs.BattleModel[1002])");
        while (LuaManager.getViewObj("ControlPlayerView") == null || LuaManager.getViewObj("LoadingView") != null) Run(1);
    }

    /// <summary>
    /// Holds a view only after the constructor has finished.
    /// </summary>
    public static SceneObject Hud => LuaManager.getViewObj("ControlPlayerView")!;

    public static void Run(int frames)
    {
        for (var i = 0; i < frames; i++) FrameLoop.RunFrame(1 / 60.0);
    }

    /// <summary>Prints what something adds to a frame.</summary>
    public static void Report(string what, (double Nanoseconds, double Bytes) with, (double Nanoseconds, double Bytes) without, string goal = "") =>
        Console.WriteLine($"{what} adds {(with.Nanoseconds - without.Nanoseconds) / 1e6:0.000} ms and {Math.Max(0, with.Bytes - without.Bytes):0} bytes{goal}");

    /// <summary>
    /// Deletes the folder that Folders.Data names at this moment, so nothing may point it elsewhere
    /// during the run.
    /// </summary>
    public void Dispose() => Directory.Delete(Folders.Data, recursive: true);
}
