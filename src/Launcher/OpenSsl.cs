using System.Runtime.InteropServices;

namespace Tavrin.Launcher;

/// <summary>The runtime takes its digests and random secrets from the system's OpenSSL, and ends the process where there is none.</summary>
static class OpenSsl
{
    /// <summary>Without the system's, the one that a package brings is loaded, where the runtime then finds it by its name.</summary>
    public static void Provide()
    {
        if (!OperatingSystem.IsLinux() || NativeLibrary.TryLoad("libssl.so.3", out _)) return;
        foreach (var file in (string[])["libcrypto.so.3", "libssl.so.3"]) NativeLibrary.TryLoad(Path.Combine(AppContext.BaseDirectory, file), out _);
    }
}
