using System.Collections.Concurrent;
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Tools;

/// <summary>
/// A script that plays the game as a person does, from the moment the lobby is open. Its end ends the program; its
/// failure gives exit code 1. The members below <see cref="Start"/> are for that script.
/// </summary>
public static class Drive
{
    /// <summary>Runs the drive as a task, with "require" also finding the scripts beside it.</summary>
    const string Runner = """
        local function load_beside(name)
            local text = Drive.ReadBeside(name .. ".lua")
            return text and assert(loadstring(text, "@" .. name .. ".lua"))
        end
        table.insert(package.loaders, 2, load_beside)
        Task.run(function()
            Task.wait(0)
            local works, why = xpcall(function() load_beside(Drive.Name)() end, debug.traceback)
            Drive.End(works and "" or tostring(why))
        end)
        """;

    /// <summary>Logged on any thread, also for the processes that this one owns.</summary>
    static readonly ConcurrentQueue<string> errors = [];
    static string file = "";
    static Action<string>? shoot;

    static Drive() => Statics.OnReset(errors.Clear);

    public static string Name => Path.GetFileNameWithoutExtension(file);

    /// <summary>The name of the data folder. It tells the clients apart that play one script together.</summary>
    public static string Player => Path.GetFileName(Path.TrimEndingDirectorySeparator(Folders.Data));

    /// <param name="shoot">Saves the next frame as a picture; null without a window.</param>
    public static void Start(string file, Action<string>? shoot)
    {
        Drive.file = Path.GetFullPath(file);
        Drive.shoot = shoot;
        EngineLog.Written += static (level, text, _) =>
        {
            if (level == ELogLevel.Error) errors.Enqueue(text);
        };
        EventCenter.register(Events.ON_GAME_LOAD_OVER, Run);
        EventCenter.register(Events.ON_GAME_INIT_ERROR, End);
    }

    /// <summary>The text of a file, by its path from the drive's folder or the one above; null when there is none.</summary>
    public static string? ReadBeside(string path)
    {
        var folder = Path.GetDirectoryName(file)!;
        var found = Array.Find([Path.Combine(folder, path), Path.Combine(folder, "..", path)], File.Exists);
        if (found == null) return null;
        // A log is still being written.
        using var text = new StreamReader(new FileStream(found, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return text.ReadToEnd();
    }

    /// <summary>Leaves a text for the drives whose data folders lie beside this one's.</summary>
    public static void WriteNote(string name, string text)
    {
        // Nobody is to read half of it.
        var draft = Path.Combine(Folders.Data, "note");
        File.WriteAllText(draft, text);
        File.Move(draft, NotePath(name), overwrite: true);
    }

    /// <summary>Null until somebody has written it.</summary>
    public static string? ReadNote(string name) => File.Exists(NotePath(name)) ? File.ReadAllText(NotePath(name)) : null;

    /// <summary>The oldest error of the log that the drive has not looked at; null when there is none.</summary>
    public static string? TakeError() => errors.TryDequeue(out var error) ? error : null;

    /// <summary>The middle of a widget, in pixels.</summary>
    public static Vector2 ScreenPointOf(SceneObject widget)
    {
        var middle = widget.Transform.TransformPoint(new Vector3(widget.Rect!.Area.Center, 0));
        var point = GameMain.instance.UICamera!.WorldToScreen(middle);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>A click on the widget's middle would meet it, or something of its own, and it takes clicks now.</summary>
    public static bool IsInReach(SceneObject widget)
    {
        var met = Pointers.Hit(ScreenPointOf(widget));
        while (met != null && met != widget) met = met.Parent;
        return met != null && KeyPointer.CanPress(widget);
    }

    /// <summary>The components of a type in all scenes; with <paramref name="hidden"/> also those of inactive objects.</summary>
    public static List<Component> FindComponents(Type type, bool hidden) => Scenes.FindComponents<Component>(hidden).FindAll(type.IsInstanceOfType);

    /// <summary>Those on the networked objects that this client has. Far quicker than a look through the whole scene.</summary>
    public static List<Component> FindNetworked(Type type) =>
        [.. NetworkClient.Objects.SelectMany(static identity => identity.SceneObject.Components).Where(type.IsInstanceOfType)];

    /// <summary>The corners of a way on foot, both ends included; empty when there is none.</summary>
    public static List<Vector3> FindWay(Vector3 from, Vector3 to)
    {
        var corners = new List<Vector3>();
        Navigation.CalculatePath(from, to, Navigation.AllAreas, corners);
        return corners;
    }

    /// <summary>Saves a picture into the folder "shots" of the data folder. Without a window it does nothing.</summary>
    public static void Shoot(string name) => shoot?.Invoke(Path.Combine(Folders.Data, "shots", name + ".png"));

    /// <summary>What the environment says under this name ("patience" is DRIVE_PATIENCE); null for nothing.</summary>
    public static string? Argument(string name) => Environment.GetEnvironmentVariable("DRIVE_" + name.ToUpperInvariant());

    /// <param name="failure">Empty when all went well.</param>
    public static void End(string failure)
    {
        if (failure != "") EngineLog.Error($"The drive {Name} failed: {failure}");
        FrameLoop.Quit(exitCode: failure == "" ? 0 : 1);
    }

    static string NotePath(string name) => Path.Combine(Folders.Data, "..", name + ".note");

    static void Run()
    {
        var lua = LuaManager.instance!.lua!;
        lua.Register(typeof(Drive));
        lua.Register(typeof(Meters));
        lua.Run(Runner, "drive");
    }
}
