using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tavrin.Engine;

namespace Tavrin.Scripting;

public sealed partial class ScriptState
{
    /// <summary>Calls nested deeper than this, script in program in script, would end in a broken stack.</summary>
    const int DeepestNesting = 100;

    readonly int[] helpers = new int[(int)EHelper.Count];
    readonly List<GCHandle> functions = [];
    int nesting;
    (string Text, Exception Cause)? lastFailure;

    sealed record ProgramFunction(ScriptState State, Func<ScriptState, int> Run);

    /// <summary>Puts a function of the program on the stack, in the raw form that Border.lua wraps.</summary>
    /// <param name="run">Finds its arguments from 1 on, pushes its results and gives their number.</param>
    internal unsafe void PushProgramFunction(Func<ScriptState, int> run)
    {
        var handle = GCHandle.Alloc(new ProgramFunction(this, run));
        functions.Add(handle);
        Lua.PushPointer(Stack, GCHandle.ToIntPtr(handle));
        Lua.PushFunction(Stack, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&OnCall, upvalues: 1);
    }

    internal void PushHelper(EHelper helper) => Lua.RawGet(Stack, Lua.Registry, helpers[(int)helper]);

    internal string GetText(ScriptTable table)
    {
        using var top = Begin();
        PushHelper(EHelper.Text);
        table.Push();
        Call(top, results: 1);
        return Read<string>(-1);
    }

    /// <summary>No exception may leave it, and no script error may pass through it: either would end the process.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe int OnCall(nint stack)
    {
        var function = Unsafe.As<ProgramFunction>(GCHandle.FromIntPtr((nint)Lua.ToUserdata(stack, Lua.FirstUpvalue)).Target!);
        var state = function.State;
        var outer = state.Stack;
        state.Stack = stack;
        try
        {
            state.nesting++;
            return function.Run(state);
        }
        catch (Exception error)
        {
            return state.Fail(error);
        }
        finally
        {
            state.nesting--;
            state.Stack = outer;
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int OnPanic(nint stack)
    {
        EngineLog.Error($"The script machine gives up: {(Lua.TypeOf(stack, -1) == ELuaType.String ? Lua.GetText(stack, -1) : "")}");
        return 0;
    }

    int Fail(Exception error)
    {
        var text = error is ScriptException ? error.Message : $"{error.GetType().Name}: {error.Message}";
        lastFailure = (text, error);
        Lua.SetTop(Stack, 0);
        PushHelper(EHelper.Failed);
        Push(text);
        return 2;
    }

    /// <summary>The error on top of the stack. When the program caused it, that exception is inside.</summary>
    ScriptException TakeFailure()
    {
        var text = Lua.TypeOf(Stack, -1) == ELuaType.String ? Lua.GetText(Stack, -1) : "error in error handling";
        var end = text.LastIndexOf('\0');
        var (message, trace) = end < 0 ? (text, null) : (text[..end], text[(end + 1)..].Trim());
        var cause = lastFailure is { } failure && message.EndsWith(failure.Text, StringComparison.Ordinal) ? failure.Cause : null;
        lastFailure = null;
        return new ScriptException(message, trace, cause);
    }

    unsafe void OpenBorder()
    {
        Lua.AtPanic(main, &OnPanic);
        if (!Lua.Compile(main, Library.ReadResource("Border.lua"), "=border")) throw TakeFailure();
        PushProgramFunction(Library.Find);
        PushProgramFunction(ReadScript);
        if (Lua.Call(main, 2, helpers.Length, 0) != 0) throw TakeFailure();
        for (var i = helpers.Length - 1; i >= 0; i--) helpers[i] = Lua.Ref(main, Lua.Registry);
    }

    void CloseBorder()
    {
        foreach (var function in functions) function.Free();
        functions.Clear();
    }

    static int ReadScript(ScriptState state)
    {
        state.Push(state.readScript(state.Read<string>(1)));
        return 1;
    }
}
