using System.Collections.Concurrent;
using System.Text;
using Tavrin.Engine;

namespace Tavrin.Scripting;

/// <summary>
/// The script machine. It belongs to the thread that made it; only what says so may be used from others.
/// </summary>
public sealed partial class ScriptState : IDisposable
{
    readonly int thread = Environment.CurrentManagedThreadId;
    readonly ConcurrentQueue<int> released = new();
    readonly Func<string, byte[]?> readScript;
    readonly nint main;
    readonly int failureHandler;

    /// <param name="readScript">Gives the text of a module by the name that <c>require</c> got, or null.</param>
    public ScriptState(Func<string, byte[]?> readScript)
    {
        this.readScript = readScript;
        Callbacks = new CallbackCache(this);
        Lua.Load();
        main = Stack = Lua.NewState();
        if (main == 0) throw new ScriptException("The script machine has no memory.");
        IsRunning = true;
        Lua.OpenLibraries(main);
        OpenObjects();
        OpenBorder();
        failureHandler = helpers[(int)EHelper.Explain];
    }

    /// <summary>False after <see cref="Dispose"/>. Any thread may ask.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Whether the caller is on the thread of the scripts.</summary>
    internal bool IsOnItsThread => Environment.CurrentManagedThreadId == thread;

    /// <summary>The stack in use: that of the machine, or of the script coroutine that called the program.</summary>
    internal nint Stack { get; private set; }

    internal CallbackCache Callbacks { get; }

    /// <summary>Runs a piece of script text.</summary>
    /// <param name="name">Stands before the line number in errors.</param>
    public void Run(string script, string name = "program")
    {
        using var top = Begin();
        Compile(script, name);
        Call(top, results: 0);
    }

    /// <summary>Runs a piece of script text and gives what it returns.</summary>
    /// <inheritdoc cref="Run(string, string)"/>
    public T Run<T>(string script, string name = "program")
    {
        using var top = Begin();
        Compile(script, name);
        Call(top, results: 1);
        return Read<T>(-1);
    }

    /// <summary>The table of a module, which is loaded first if need be; null when the module returns something else.</summary>
    public ScriptTable? Require(string module)
    {
        using var top = Begin();
        PushHelper(EHelper.Require);
        Push(module);
        Call(top, results: 1);
        return Lua.TypeOf(Stack, -1) == ELuaType.Table ? Read<ScriptTable>(-1) : null;
    }

    /// <summary>A global table by its path, such as "gGame.player". A missing one is null and a warning.</summary>
    public ScriptTable? FindTable(string path, bool warn = true)
    {
        using var top = Begin();
        PushHelper(EHelper.Find);
        Push(path);
        Call(top, results: 1);
        if (Lua.TypeOf(Stack, -1) == ELuaType.Table) return Read<ScriptTable>(-1);
        if (warn) EngineLog.Warning($"The scripts have no table {path}.");
        return null;
    }

    /// <summary>Releases what scripts and program have let go. Once a frame keeps each time short.</summary>
    public void Collect()
    {
        while (released.TryDequeue(out var reference)) Lua.Unref(main, Lua.Registry, reference);
        Callbacks.ForgetCollected();
        Lua.Collect(main, ECollect.Step, 20);
    }

    public void Dispose()
    {
        if (!IsRunning) return;
        if (nesting > 0) throw new InvalidOperationException("A script cannot end its own machine.");
        IsRunning = false;
        Lua.Close(main);
        CloseBorder();
    }

    /// <summary>Any thread may release a reference; it goes when its turn comes.</summary>
    internal void Release(int reference)
    {
        if (reference <= 0 || !IsRunning) return;
        if (IsOnItsThread) Lua.Unref(main, Lua.Registry, reference);
        else released.Enqueue(reference);
    }

    /// <summary>Begins a call: remembers the height of the stack and puts the failure handler there.</summary>
    internal StackTop Begin()
    {
        if (!IsOnItsThread) throw new InvalidOperationException("Scripts run on the main thread only.");
        ObjectDisposedException.ThrowIf(!IsRunning, this);
        var top = new StackTop(this, Lua.GetTop(Stack));
        Lua.RawGet(Stack, Lua.Registry, failureHandler);
        return top;
    }

    /// <summary>Calls the function that was pushed after <see cref="Begin"/> with all that was pushed after it.</summary>
    internal void Call(int top, int results)
    {
        if (nesting > DeepestNesting) throw new ScriptException("Scripts and program call each other without end.");
        var arguments = Lua.GetTop(Stack) - top - 2;
        if (Lua.Call(Stack, arguments, results, top + 1) != 0) throw TakeFailure();
    }

    internal void End(int top)
    {
        if (IsRunning) Lua.SetTop(Stack, top);
    }

    void Compile(string script, string name)
    {
        if (!Lua.Compile(Stack, Encoding.UTF8.GetBytes(script), '=' + name)) throw TakeFailure();
    }
}
