/*
 * Binds the C interface of LuaJIT and adds helpers that carry bytes and UTF-8 text between spans
 * and the script stack. Load has to run first: it touches NativeFiles.Machine, whose initializer
 * loads the library and sets the resolver that the imports here depend on. Apart from NewState,
 * the imports take the machine's pointer. Stack indexes count from 1 at the bottom of the running
 * function's part, or from -1 downwards at the top. Types are not checked here, so callers look at
 * TypeOf first where it matters.
 */
using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Scripting;

/// <summary>
/// The script machine's C functions. None of those listed here raises a script error, apart from a lack of memory.
/// The ones marked <see cref="SuppressGCTransitionAttribute"/> are plain loads and stores; whatever may allocate can
/// run a collection, which calls back into the program, so it must not be marked.
/// </summary>
static unsafe class Lua
{
    /// <summary><see cref="NativeFiles"/> says which file that is.</summary>
    public const string Library = "luajit";

    /// <summary>
    /// This and the next two are pseudo-indexes: they go where a stack index is expected but name
    /// no stack slot.
    /// </summary>
    public const int Registry = -10000;
    public const int Globals = -10002;
    /// <summary>
    /// Further upvalues follow downwards: the second is at -10004.
    /// </summary>
    public const int FirstUpvalue = Globals - 1;

    /// <summary>Comes before every other call.</summary>
    public static void Load() => _ = NativeFiles.Machine;

    /// <summary>
    /// Gives 0 when there is no memory for a machine.
    /// </summary>
    [DllImport(Library, EntryPoint = "luaL_newstate")] public static extern nint NewState();
    [DllImport(Library, EntryPoint = "luaL_openlibs")] public static extern void OpenLibraries(nint lua);
    [DllImport(Library, EntryPoint = "lua_close")] public static extern void Close(nint lua);
    /// <summary>
    /// The handler runs for an error outside any protected call; if it returns, the machine ends
    /// the process.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_atpanic")] public static extern nint AtPanic(nint lua, delegate* unmanaged[Cdecl]<nint, int> handler);
    /// <summary>
    /// For Step, size sets the amount of work, and the result is 1 when a cycle was finished.
    /// Everything ignores size.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_gc")] public static extern int Collect(nint lua, ECollect what, int size);
    /// <summary>
    /// Gives 0 when the stack cannot grow by that much. A C function starts with room for only 20
    /// values, so loops that push must ask.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_checkstack")] public static extern int CheckStack(nint lua, int extra);

    [DllImport(Library, EntryPoint = "lua_gettop"), SuppressGCTransition] public static extern int GetTop(nint lua);
    /// <summary>
    /// A negative index counts from the top, so -1 changes nothing. Raising the top fills the new
    /// slots with nil.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_settop"), SuppressGCTransition] public static extern void SetTop(nint lua, int index);
    [DllImport(Library, EntryPoint = "lua_pushvalue"), SuppressGCTransition] public static extern void PushCopy(nint lua, int index);
    [DllImport(Library, EntryPoint = "lua_remove"), SuppressGCTransition] public static extern void Remove(nint lua, int index);
    /// <summary>
    /// Moves the top value to the index and shifts those above it up.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_insert"), SuppressGCTransition] public static extern void Insert(nint lua, int index);

    [DllImport(Library, EntryPoint = "lua_type"), SuppressGCTransition] public static extern ELuaType TypeOf(nint lua, int index);
    /// <summary>
    /// 0 for nil and false only; the number 0 and the empty string count as true.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_toboolean"), SuppressGCTransition] public static extern int ToBoolean(nint lua, int index);
    /// <summary>
    /// Also reads texts that look like numbers, and gives 0 for what it cannot convert, so 0 alone
    /// proves nothing.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_tonumber"), SuppressGCTransition] public static extern double ToNumber(nint lua, int index);
    [DllImport(Library, EntryPoint = "lua_touserdata"), SuppressGCTransition] public static extern void* ToUserdata(nint lua, int index);
    [DllImport(Library, EntryPoint = "lua_topointer"), SuppressGCTransition] public static extern nint ToPointer(nint lua, int index);
    /// <summary>Not for numbers: it would change them into texts.</summary>
    [DllImport(Library, EntryPoint = "lua_objlen"), SuppressGCTransition] public static extern nuint Length(nint lua, int index);
    /// <summary>Only for what is a string already.</summary>
    [DllImport(Library, EntryPoint = "lua_tolstring"), SuppressGCTransition] static extern byte* ToBytes(nint lua, int index, nuint* length);

    [DllImport(Library, EntryPoint = "lua_pushnil"), SuppressGCTransition] public static extern void PushNil(nint lua);
    [DllImport(Library, EntryPoint = "lua_pushnumber"), SuppressGCTransition] public static extern void PushNumber(nint lua, double value);
    [DllImport(Library, EntryPoint = "lua_pushboolean"), SuppressGCTransition] public static extern void PushBoolean(nint lua, int value);
    [DllImport(Library, EntryPoint = "lua_pushlightuserdata")] public static extern void PushPointer(nint lua, nint value);
    [DllImport(Library, EntryPoint = "lua_pushlstring")] static extern void PushBytes(nint lua, byte* bytes, nuint length);
    /// <summary>
    /// Takes the upvalues off the stack; the first one pushed is found at FirstUpvalue.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_pushcclosure")] public static extern void PushFunction(nint lua, nint function, int upvalues);
    /// <summary>
    /// The block is not cleared, and it keeps its address until it is collected.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_newuserdata")] public static extern void* NewUserdata(nint lua, nuint size);
    [DllImport(Library, EntryPoint = "lua_createtable")] public static extern void NewTable(nint lua, int elements = 0, int fields = 0);

    /// <summary>
    /// Replaces the key on top by its value, without metamethods. A negative table index has to
    /// count that key.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_rawget"), SuppressGCTransition] public static extern void RawGet(nint lua, int table);
    [DllImport(Library, EntryPoint = "lua_rawgeti"), SuppressGCTransition] public static extern void RawGet(nint lua, int table, int key);
    /// <summary>
    /// Takes the value and the key below it off the stack.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_rawset")] public static extern void RawSet(nint lua, int table);
    [DllImport(Library, EntryPoint = "lua_rawseti")] public static extern void RawSet(nint lua, int table, int key);
    /// <summary>
    /// Gives 0 and pushes nothing when there is no metatable, so pop only after another result.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_getmetatable"), SuppressGCTransition] public static extern int GetMetatable(nint lua, int index);
    [DllImport(Library, EntryPoint = "lua_setmetatable")] public static extern int SetMetatable(nint lua, int index);
    /// <summary>Raises an error when the key isn't one of the table's.</summary>
    [DllImport(Library, EntryPoint = "lua_next"), SuppressGCTransition] public static extern int Next(nint lua, int table);

    /// <summary>
    /// Takes the top value off the stack and keeps it alive in the table under the returned number
    /// until Unref.
    /// </summary>
    [DllImport(Library, EntryPoint = "luaL_ref")] public static extern int Ref(nint lua, int table);
    [DllImport(Library, EntryPoint = "luaL_unref")] public static extern void Unref(nint lua, int table, int reference);
    [DllImport(Library, EntryPoint = "luaL_loadbufferx")] static extern int LoadBuffer(nint lua, byte* text, nuint length, byte* name, byte* mode);
    /// <summary>
    /// The function and its arguments leave the stack in any case. 0 means success with the wanted
    /// results in their place; otherwise a single error value lies there. The handler is a stack
    /// index, or 0 for none.
    /// </summary>
    [DllImport(Library, EntryPoint = "lua_pcall")] public static extern int Call(nint lua, int arguments, int results, int handler);

    /// <summary>
    /// Pop(1) sets the top to -2, the value below the current one.
    /// </summary>
    public static void Pop(nint lua, int count = 1) => SetTop(lua, -count - 1);

    /// <summary>
    /// Covers an argument that was not passed (-1) as well as an explicit nil (0).
    /// </summary>
    public static bool IsMissing(nint lua, int index) => TypeOf(lua, index) <= ELuaType.Nil;

    /// <summary>The bytes of a string; they live as long as it does.</summary>
    public static ReadOnlySpan<byte> GetBytes(nint lua, int index)
    {
        nuint length;
        var bytes = ToBytes(lua, index, &length);
        // Without a text the length is 0 and the span empty. A length beyond int throws instead of
        // wrapping.
        return new ReadOnlySpan<byte>(bytes, checked((int)length));
    }

    public static void PushBytes(nint lua, ReadOnlySpan<byte> bytes)
    {
        // The machine copies the bytes, so the memory need only hold still during the call.
        fixed (byte* start = bytes) PushBytes(lua, start, (nuint)bytes.Length);
    }

    /// <summary>
    /// Saves clearing the stack buffer on each call; only the part that was written is passed on.
    /// </summary>
    [SkipLocalsInit]
    public static void PushText(nint lua, ReadOnlySpan<char> text)
    {
        const int small = 512;
        // A char takes at most 3 bytes in UTF-8, so 170 chars (510 bytes) still fit and 171 go to
        // the pool.
        if (text.Length * 3 <= small)
        {
            Span<byte> buffer = stackalloc byte[small];
            PushBytes(lua, buffer[..Encoding.UTF8.GetBytes(text, buffer)]);
        }
        else
        {
            var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(text.Length));
            PushBytes(lua, bytes.AsSpan(0, Encoding.UTF8.GetBytes(text, bytes)));
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    /// <summary>
    /// Bytes that are not valid UTF-8 are replaced on the way; binary data needs GetBytes.
    /// </summary>
    public static string GetText(nint lua, int index) => Encoding.UTF8.GetString(GetBytes(lua, index));

    /// <summary>Leaves the compiled text, or what is wrong with it, on the stack. Compiled scripts are refused.</summary>
    public static bool Compile(nint lua, ReadOnlySpan<byte> text, string name)
    {
        var zeroEnded = Encoding.UTF8.GetBytes(name + '\0');
        // A result other than 0 means that the message lies where the function would be.
        fixed (byte* start = text, chunk = zeroEnded, mode = "t\0"u8) return LoadBuffer(lua, start, (nuint)text.Length, chunk, mode) == 0;
    }
}
