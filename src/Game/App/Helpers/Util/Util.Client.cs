using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.App;

public static partial class Util
{
    static bool ReadsPbFromPacks => !ClientConst.readLuaFromEditorLocal && ClientConst.resLoadType == ResLoadType.AssetBundle;

    /// <summary>Shows the debug buttons in any build, and opens the log.</summary>
    public static void OpenGmAndConsole()
    {
        ClientConst.forceOpenGm = true;
        SetLogSwitcher(true, true, true);
    }

    /// <summary>Where the descriptions of the lobby's messages lie: in the packs, or in a folder while developing.</summary>
    public static string GetProtoBytesPath() =>
        ClientConst.resLoadType == ResLoadType.AssetBundle ? "assets/scriptslua/pb/" : Folders.Content + "/ScriptsLua/PB/";

    /// <summary>All of them: a message can be read only if those are known that it holds.</summary>
    public static List<string> ListPbFiles()
    {
        var folder = GetProtoBytesPath();
        return ReadsPbFromPacks ? ScriptFileLoader.Instance.ListAssetBundle(folder) : [.. Directory.Exists(folder) ? Directory.GetFiles(folder, "*.bytes") : []];
    }

    /// <summary>One of those descriptions; nil for the scripts when there is none.</summary>
    public static ScriptByteBuffer LoadPbFile(string path)
    {
        if (ReadsPbFromPacks) return new(ScriptFileLoader.Instance.ReadFileFromAssetBundle(path));
        return new(File.Exists(path) ? File.ReadAllBytes(path) : null);
    }

    /// <inheritdoc cref="WebReqestHelper.HttpPost(string, string, CallBack{ScriptByteBuffer}?)"/>
    public static void HttpPostRequest(string url, string data, CallBack<ScriptByteBuffer>? callBack) =>
        WebReqestHelper.HttpPost(url, data, callBack);

    /// <inheritdoc cref="WebReqestHelper.HttpPostPB"/>
    public static void HttpPostRequestPB(string url, byte[]? bytes, string headerSign, string headerUnique, CallBack<int, ScriptByteBuffer>? callBack) =>
        WebReqestHelper.HttpPostPB(url, bytes, headerSign, headerUnique, callBack);
}
