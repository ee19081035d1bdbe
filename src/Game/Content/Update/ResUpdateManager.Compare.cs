using System.Collections;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

public sealed partial class ResUpdateManager
{
    IEnumerator checkAllUpdate()
    {
        Log.log("检测版本更新", JsonSerializer.Serialize(versionData, FieldJson.Options));
        hasError = false;
        updateItems.Clear();
        manifests.Clear();
        changePrograssText(3);
        // A dialog whose button began this closes only now, and would take one that tells of an error with it.
        yield return null;
        foreach (var pack in versionData!.ResPacks ?? [])
        {
            if (hasError) break;
            Log.log("开始检测资源包", pack.PackName, pack.PackVersion);
            yield return StartRoutine(checkResUpdate(pack.PackName, pack.PackVersion));
        }
        if (!hasError) beginDownLoad();
    }

    IEnumerator checkResUpdate(string? packName, string? version)
    {
        Log.log("开始检测更新", packName, version);
        // Both become part of an address and of a path.
        if (!UpdatedPacks.IsPlainName(packName) || !UpdatedPacks.IsPlainName(version) || !IsTrusted(versionData!.ResPackDownloadUrl))
        {
            Log.logError($"The version data are refused: {packName} {version} {versionData!.ResPackDownloadUrl}");
            onResUpdateCommonError();
            yield break;
        }
        beginTime("请求加载清单文件:" + packName);
        using var request = new WebRequest($"{versionData.ResPackDownloadUrl}{packName}_{version}.json") { TimeoutSeconds = 8 };
        yield return request.Send();
        if (request.Error != null) Log.logWarning(request.Url, request.Error);
        contrastVersionContent(packName!, request.Error == null ? request.Text : "");
    }

    /// <summary>Finds out which packs of a server's manifest are missing here.</summary>
    void contrastVersionContent(string packName, string versionContent)
    {
        Log.log("检索资源清单文件，检查需要下载更新的内容");
        if (versionContent == "")
        {
            Log.logError("资源清单文件为空", packName);
            onResUpdateCommonError();
            return;
        }
        if (BundleRoot.Parse(versionContent) is not { } manifest || !UpdatedPacks.IsSound(manifest))
        {
            Log.logError("资源清单解析失败");
            onResUpdateCommonError();
            return;
        }
        if (!BuildMark.IsFor(manifest))
        {
            Log.logError($"The packs of {manifest.ver} are not for this build, {BuildMark.Text}.");
            onCheckGameError(GetLanguageDescByID(18));
            return;
        }
        if (packName == "luaBundle") manifest.bUnits = Array.FindAll(manifest.bUnits!, IsForThisSystem);
        manifests.Add(manifest);
        DeleteStalePartials(manifest);
        logTimeUse("把非资源清单中的文件全部删除");

        var shipped = ShippedUnits(packName);
        foreach (var unit in manifest.bUnits!)
        {
            if (IsThere(unit) || UpdatedPacks.IsShipped(unit, shipped.GetValueOrDefault(unit.bName!))) continue;
            if (unit.sha256 == null && !IsAllowedWithoutDigest(unit)) return;
            updateItems.Add(new UpdateItem(unit, $"{versionData!.ResPackDownloadUrl}{manifest.name}/{unit.bName}", UpdatedPacks.PathOf(unit)));
        }
        logTimeUse("收集要下载的文件");
    }

    static bool IsForThisSystem(BundleUnitModel unit)
    {
        if (unit.bName!.Contains(Util.SystemIs64() ? "64_" : "32_")) return true;
        Log.log("跳过不属于该系统的包", unit.bName);
        return false;
    }

    /// <summary>Partial files of packs that the manifest no longer lists in this form. Whole ones stay as long as the old content counts.</summary>
    static void DeleteStalePartials(BundleRoot manifest)
    {
        var partials = manifest.bUnits!.Select(static unit => UpdatedPacks.PathOf(unit) + ".temp").ToHashSet();
        foreach (var file in UpdatedPacks.FilesOf(manifest.name!))
        {
            if (!file.EndsWith(".temp", StringComparison.Ordinal) || partials.Contains(file)) continue;
            Log.logWarning("删除过时的临时文件", Path.GetFileName(file));
            File.Delete(file);
        }
    }

    static bool IsThere(BundleUnitModel unit)
    {
        if (UpdatedPacks.IsThere(unit)) return true;
        var file = UpdatedPacks.PathOf(unit);
        if (!File.Exists(file)) return false;
        Log.logWarning("文件大小不一致，删除重新下载", unit.bName);
        File.Delete(file);
        return false;
    }

    /// <summary>Programs are refused. Other packs are data, and older servers give no digests.</summary>
    bool IsAllowedWithoutDigest(BundleUnitModel unit)
    {
        if (!UpdatedPacks.IsProgram(unit))
        {
            Log.logWarning($"The manifest gives no digest for '{unit.bName}': its length alone is checked.");
            return true;
        }
        Log.logError($"The manifest gives no digest for the script pack '{unit.bName}': it is refused.");
        onResUpdateCommonError();
        return false;
    }

    static Dictionary<string, BundleUnitModel> ShippedUnits(string packName)
    {
        var file = $"{ResConfig.AssetBundlePath}{packName}.json";
        var manifest = File.Exists(file) ? BundleRoot.Parse(File.ReadAllText(file)) : null;
        return (manifest?.bUnits ?? []).ToDictionary(static unit => unit.bName!);
    }

    /// <summary>Manifests say what is run here, so they come over a connection that proves who sends them, or from this machine.</summary>
    static bool IsTrusted(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback));
}
