using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Security.Cryptography;

namespace Tavrin.ContentBuilder.Build;

/// <summary>
/// Names a program by its own code. Its module's id will not do: the compiler makes a new one whenever the public face of
/// anything that it refers to changes, and every change to the game would then build all content anew.
/// </summary>
static class CodeDigest
{
    public static string Of(Assembly assembly)
    {
        var bytes = File.ReadAllBytes(assembly.Location);
        using var image = new PEReader(new MemoryStream([.. bytes]));
        var headers = image.PEHeaders;

        // The compiler's stamps: the time in the headers, the module's id, and what points to the debug symbols.
        Array.Clear(bytes, 0, headers.PEHeader!.SizeOfHeaders);
        var metadata = image.GetMetadataReader();
        var id = metadata.GetGuid(metadata.GetModuleDefinition().Mvid).ToByteArray();
        Array.Clear(bytes, bytes.AsSpan().IndexOf(id), id.Length);
        if (headers.TryGetDirectoryOffset(headers.PEHeader.DebugTableDirectory, out var table)) Array.Clear(bytes, table, headers.PEHeader.DebugTableDirectory.Size);
        foreach (var entry in image.ReadDebugDirectory()) Array.Clear(bytes, entry.DataPointer, entry.DataSize);
        return Convert.ToHexString(SHA256.HashData(bytes));
    }
}
