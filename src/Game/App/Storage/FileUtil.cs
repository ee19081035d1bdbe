using System.Collections;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Reads, copies and deletes files for the program and the scripts.</summary>
public static partial class FileUtil
{
    const float ReadSeconds = 8;

    /// <summary>Reads a file or an address, and blocks until it is there. Null on any error, or when it takes too long.</summary>
    public static string? ReadConfigWithWww(string path)
    {
        Log.log("ReadConfigWithWww", path);
        using var request = new WebRequest(path) { TimeoutSeconds = ReadSeconds };
        request.WaitForEnd();
        return TextOf(request);
    }

    /// <summary>The same without blocking. Calls back once.</summary>
    public static void ReadConfigWithWwwAsync(string path, CallBack<string?> callBack)
    {
        Log.log("ReadConfigWithWwwAsync", path);
        CoroutineMgr.instance.StartCoroutine(Read());

        IEnumerator Read()
        {
            using var request = new WebRequest(path) { TimeoutSeconds = ReadSeconds };
            yield return request.Send();
            callBack(TextOf(request));
        }
    }

    /// <summary>Makes a folder with those above it.</summary>
    public static void CreateDirectory(string path)
    {
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception error) when (IsFileError(error))
        {
            EngineLog.Error("创建目录失败:" + path);
        }
    }

    /// <summary>Deletes a folder with everything in it, write-protected files too.</summary>
    public static void DeleteDirectory(string target_dir)
    {
        if (!Directory.Exists(target_dir)) return;
        foreach (var file in Directory.GetFiles(target_dir))
        {
            File.SetAttributes(file, FileAttributes.Normal);
            File.Delete(file);
        }
        foreach (var folder in Directory.GetDirectories(target_dir))
        {
            // A link goes alone; what it points to is not in this folder.
            if (new DirectoryInfo(folder).LinkTarget != null) Directory.Delete(folder);
            else DeleteDirectory(folder);
        }
        Directory.Delete(target_dir, recursive: true);
    }

    /// <summary>Deletes a folder in which no file lies at any depth.</summary>
    public static void DelEmptyDir(string path)
    {
        if (Directory.Exists(path) && !Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Any()) Directory.Delete(path, recursive: true);
    }

    /// <summary>Copies a folder with everything in it. False when any of it failed; true when there is no such folder.</summary>
    public static bool CopyDirectory(string SourcePath, string DestinationPath, bool overwriteexisting)
    {
        if (!Directory.Exists(SourcePath)) return true;
        try
        {
            Directory.CreateDirectory(DestinationPath);
            foreach (var file in Directory.GetFiles(SourcePath)) File.Copy(file, Below(DestinationPath, file), overwriteexisting);
            var isWhole = true;
            foreach (var folder in Directory.GetDirectories(SourcePath)) isWhole &= CopyDirectory(folder, Below(DestinationPath, folder), overwriteexisting);
            return isWhole;
        }
        catch (Exception error) when (IsFileError(error))
        {
            return false;
        }
    }

    /// <summary>
    /// Moves what is in a folder, and the file beside it that has its name and ".meta". False when any of it failed, or
    /// when there is no such folder.
    /// </summary>
    /// <param name="delSource">Deletes the old folder when all went well.</param>
    public static bool MoveDirectory(string SourcePath, string DestinationPath, bool delSource)
    {
        if (!Directory.Exists(SourcePath)) return false;
        try
        {
            var (source, destination) = (Path.TrimEndingDirectorySeparator(SourcePath), Path.TrimEndingDirectorySeparator(DestinationPath));
            if (File.Exists(source + ".meta")) File.Move(source + ".meta", destination + ".meta");
            Directory.CreateDirectory(destination);
            foreach (var file in Directory.GetFiles(source)) File.Move(file, Below(destination, file));
            var isWhole = true;
            foreach (var folder in Directory.GetDirectories(source)) isWhole &= MoveDirectory(folder, Below(destination, folder), false);
            if (delSource && isWhole) Directory.Delete(source, recursive: true);
            return isWhole;
        }
        catch (Exception error) when (IsFileError(error))
        {
            return false;
        }
    }

    static string? TextOf(WebRequest request) => request.Error == null ? request.Text : null;

    static string Below(string folder, string path) => Path.Combine(folder, Path.GetFileName(path));

    static bool IsFileError(Exception error) => error is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException;
}
