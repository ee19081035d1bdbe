using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Shows the last lines of the log in the game.</summary>
public sealed class Reporter : Component
{
    const int Kept = 22;
    const int LineLength = 130;

    readonly Queue<string> lines = [];
    bool isShown;

    /// <summary>Opens the window, or closes it.</summary>
    public void Show() => isShown = !isShown;

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        EngineLog.Written += Keep;
    }

    protected override void OnDestroyed() => EngineLog.Written -= Keep;

    protected override void OnDebugGui()
    {
        if (!isShown) return;
        using var window = DebugGui.Area(new Rect(-1000, -480, 2000, 960));
        if (DebugGui.Button("CLOSE", 160, 50)) isShown = false;
        // What is written while they are drawn comes with the next frame.
        string[] shown;
        lock (lines) shown = [.. lines];
        foreach (var line in shown) DebugGui.Label(line);
    }

    void Keep(ELogLevel level, string text, object? context)
    {
        var end = text.AsSpan().IndexOf('\n');
        var line = end < 0 ? text : text[..end];
        if (line.Length > LineLength) line = line[..LineLength] + "…";
        lock (lines)
        {
            if (lines.Count == Kept) lines.Dequeue();
            lines.Enqueue(level == ELogLevel.Info ? line : $"{level}: {line}");
        }
    }
}
