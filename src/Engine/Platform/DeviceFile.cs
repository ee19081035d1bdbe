using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Tavrin.Engine;

/// <summary>
/// The file behind <see cref="DeviceStore"/>, and a copy of it that steps in when it is damaged. A line in it proves that
/// the rest is as it was written. Whoever edits the file takes that line out. All windows of a player write it, one at a time.
/// </summary>
static class DeviceFile
{
    const string Name = "device.json", CopyName = "device.copy.json", DamagedName = "device.damaged.json", LockName = "device.lock";
    const string ProofKey = "#proof";
    /// <summary>
    /// The first versions knew no proof. They keep that line as if it were a value of the player's, and it fits nothing that
    /// they write. But they end the file without this.
    /// </summary>
    const char End = '\n';
    /// <summary>Milliseconds. Whoever holds the file for longer hangs.</summary>
    const int LongestTurn = 1000;

    public static readonly JsonSerializerOptions Layout = new()
    {
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        // A float that is no number must not keep everything else from being written.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    /// <summary>For texts within the file.</summary>
    public static readonly JsonSerializerOptions Compact = new(Layout) { WriteIndented = false };

    /// <summary>Reads the file, or else its copy. A damaged one is set aside.</summary>
    /// <param name="isWhole">False when file and copy should be written again.</param>
    public static JsonObject Read(string folder, out EStoreFault fault, out bool isWhole)
    {
        using var turn = WaitForTurn(folder);
        var (path, copyPath) = (Path.Combine(folder, Name), Path.Combine(folder, CopyName));
        var (values, copy) = (Read(path), Read(copyPath));
        fault = values != null || !File.Exists(path) ? EStoreFault.None : copy != null ? EStoreFault.Restored : EStoreFault.Lost;
        if (fault != EStoreFault.None) SetAside(path);
        isWhole = values != null && JsonNode.DeepEquals(values, copy);
        return values ?? copy ?? [];
    }

    /// <summary>Changes whenever anybody has written the file.</summary>
    public static DateTime StampOf(string folder) => File.GetLastWriteTimeUtc(Path.Combine(folder, Name));

    /// <summary>Puts what was changed here into the file as it is now.</summary>
    /// <param name="known">The file as it was when it was last read or written here.</param>
    /// <param name="writes">False to read alone.</param>
    /// <returns>What the file says now.</returns>
    public static JsonObject Exchange(string folder, JsonObject known, JsonObject mine, bool writes, out DateTime stamp)
    {
        using var turn = WaitForTurn(folder);
        stamp = StampOf(folder);
        // One that has gone or is damaged is written anew, with all that is known here.
        var theirs = Read(Path.Combine(folder, Name)) ?? known;
        if (!writes) return theirs;
        var merged = JsonMerge.Merge(known, mine, theirs);
        Write(folder, merged);
        stamp = StampOf(folder);
        return merged;
    }

    /// <summary>At every moment there is one whole file.</summary>
    static void Write(string folder, JsonObject values)
    {
        var text = values.ToJsonString(Layout);
        var proven = (JsonObject)JsonNode.Parse(text)!;
        proven.Insert(0, ProofKey, Proof(proven));
        text = proven.ToJsonString(Layout) + End;
        Replace(Path.Combine(folder, Name), text);
        Replace(Path.Combine(folder, CopyName), text);
    }

    /// <summary>Null where the folder takes no lock: then nobody else writes there either.</summary>
    static FileStream? WaitForTurn(string folder)
    {
        for (var end = Environment.TickCount64 + LongestTurn; ;)
        {
            try
            {
                return new FileStream(Path.Combine(folder, LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                if (error is UnauthorizedAccessException || Environment.TickCount64 > end) return null;
                Thread.Sleep(5);
            }
        }
    }

    /// <summary>As much as can be read.</summary>
    public static void Copy(string from, string to)
    {
        foreach (var name in (string[])[Name, CopyName])
        {
            try
            {
                File.Copy(Path.Combine(from, name), Path.Combine(to, name));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // There is none, or it is somebody else's.
            }
        }
    }

    static JsonObject? Read(string path)
    {
        try
        {
            if (!File.Exists(path)) return null;
            var options = new JsonDocumentOptions { AllowDuplicateProperties = false };
            var text = File.ReadAllText(path);
            if (JsonNode.Parse(text, documentOptions: options) is not JsonObject values) throw new JsonException("It holds no values.");
            var proof = values[ProofKey];
            values.Remove(ProofKey);
            // This also decodes all texts, of which one that cannot be read has to show now.
            if (Proof(values) is var actual && proof != null && text.EndsWith(End) && proof.ToString() != actual)
                throw new JsonException($"It is not as it was written. Whoever edits it takes out the line \"{ProofKey}\".");
            return values;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
        {
            EngineLog.Warning($"{path} is damaged: {error.Message}");
            return null;
        }
    }

    static string Proof(JsonObject values) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(values.ToJsonString(Layout))), 0, 8);

    static void SetAside(string path)
    {
        try
        {
            File.Move(path, Path.Combine(Path.GetDirectoryName(path)!, DamagedName), overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{path} could not be set aside: {error.Message}");
        }
    }

    /// <summary>The new file is on the disk before it takes the place of the old one, and its owner's alone.</summary>
    static void Replace(string path, string text)
    {
        var next = path + ".new";
        File.Delete(next);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(next, options))
        {
            file.Write(Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        File.Move(next, path, overwrite: true);
    }
}
