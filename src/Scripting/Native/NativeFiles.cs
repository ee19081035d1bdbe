using System.Reflection;
using System.Runtime.InteropServices;

namespace Tavrin.Scripting;

/// <summary>The libraries written in C. One that lies beside the program goes before the system's.</summary>
static partial class NativeFiles
{
    const int LoadNow = 2, LoadGlobally = 0x100;

    /// <summary>The script machine.</summary>
    public static readonly nint Machine = LoadMachine();

    public static nint Load(string linuxName, string windowsName) => NativeLibrary.Load(Find(linuxName, windowsName));

    static nint LoadMachine()
    {
        var file = Find("libluajit-5.1.so.2", "lua51.dll");
        // On Linux the modules find the machine's symbols only when it is loaded for all.
        var machine = OperatingSystem.IsWindows() ? NativeLibrary.Load(file) : dlopen(file, LoadNow | LoadGlobally);
        if (machine == 0) throw new DllNotFoundException(file);
        NativeLibrary.SetDllImportResolver(Assembly.GetExecutingAssembly(), static (name, _, _) => name == Lua.Library ? Machine : 0);
        return machine;
    }

    static string Find(string linuxName, string windowsName)
    {
        var name = OperatingSystem.IsWindows() ? windowsName : linuxName;
        var beside = Path.Combine(AppContext.BaseDirectory, name);
        return File.Exists(beside) ? beside : name;
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint dlopen(string file, int flags);
}
