using System.Numerics;
using Tavrin.App;
using Tavrin.Bench;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

// What the HUD adds to a frame of Training on the main thread: idle, and while the crosshair moves in every frame.
const int frames = 600;

Folders.Data = Directory.CreateTempSubdirectory("hud-bench").FullName;
Assets.LoadsInBackground = false;
ComponentType.RegisterAll(typeof(NetworkManager).Assembly);
ComponentType.RegisterAll(typeof(GameMain).Assembly);
Scenes.Load("ClientMain");
while (LuaManager.instance == null || LuaManager.getViewObj("LobbyView") == null) Run(1);
LuaManager.instance.lua!.Run("require('Battle').host(Configs.BattleModel[1002])");
while (LuaManager.getViewObj("ControlPlayerView") == null || LuaManager.getViewObj("LoadingView") != null) Run(1);
// Until the compiler has done its best, unoptimised code allocates.
Calls.Measure(frames, Run);

var hud = LuaManager.getViewObj("ControlPlayerView")!;
var dot = hud.Find("MidArea/Crosshair/Dot")!.Rect!;
var idle = Calls.Measure(frames, Run);
var moving = Calls.Measure(frames, count =>
{
    for (var i = 0; i < count; i++)
    {
        dot.AnchoredPosition = new Vector2(i % 2, 0);
        Run(1);
    }
});
hud.Active = false;
var without = Calls.Measure(frames, Run);
Directory.Delete(Folders.Data, recursive: true);

Console.WriteLine($"A frame of Training without the HUD: {without.Nanoseconds / 1e6:0.000} ms, {without.Bytes:0} bytes");
Report("The idle HUD", idle, " (goal: under 1 ms, and no bytes)");
Report("A HUD that is drawn anew", moving, "");

void Report(string what, (double Nanoseconds, double Bytes) cost, string goal) =>
    Console.WriteLine($"{what} adds {(cost.Nanoseconds - without.Nanoseconds) / 1e6:0.000} ms and {Math.Max(0, cost.Bytes - without.Bytes):0} bytes{goal}");

static void Run(int count)
{
    for (var i = 0; i < count; i++) FrameLoop.RunFrame(1 / 60.0);
}
