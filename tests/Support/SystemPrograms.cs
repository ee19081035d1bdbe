using Tavrin.Engine;

namespace Tavrin.Tests;

/// <summary>Stand-ins for programs of the system, so that a test depends on none that a machine may have or lack.</summary>
static class SystemPrograms
{
    static readonly string? path = Environment.GetEnvironmentVariable("PATH");

    static SystemPrograms() => Statics.OnReset(() => Use(path));

    /// <summary>Until the test ends, this shell script answers to the name.</summary>
    public static void Add(string name, string script)
    {
        var program = Path.Combine(Folders.Data, name);
        File.WriteAllText(program, "#!/bin/sh\n" + script);
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        Use($"{Folders.Data}:{path}");
    }

    /// <summary>Until the test ends, there is no program at all.</summary>
    public static void HideAll() => Use("");

    static void Use(string? value) => Environment.SetEnvironmentVariable("PATH", value);
}
