using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Brings the content up to date before the game starts: asks for the newest version, downloads the packs that are new
/// or changed, and opens the game's main scene. Until everything is there the old content counts. It sits in the update
/// scene, beside its screen, and begins by itself.
/// </summary>
public sealed partial class ResUpdateManager : Component
{
    /// <summary>Bytes that are downloaded without asking.</summary>
    const long FreeSize = 10240001;

    readonly List<BundleRoot> manifests = [];
    readonly List<DownloadUnit> downList = [];
    HotUpdateView view = null!;
    bool hasError;
    int pgIndex;
    float lastDownSize;
    float lastSize;
    long curTimer;

    static ResUpdateManager() => Statics.OnReset(() =>
    {
        instance = null;
        curLanguage = "";
    });

    public static ResUpdateManager? instance { get; private set; }

    /// <summary>What the platform has answered. Without an answer the server of <see cref="ClientConst.BundleRemoteUrl"/> counts.</summary>
    public VersionUpdateModel? versionData { get; set; }

    /// <summary>The packs to download.</summary>
    List<UpdateItem> updateItems { get; } = [];

    /// <summary>How often the check has begun.</summary>
    int checkRetryCount { get; set; }

    /// <summary>Shows the screen with the program's version.</summary>
    void BeginCheckUpdate()
    {
        changePrograssText(1);
        view.ChangePrograss(1, true);
        if (ResCheck.loadSettingConfig() is { } config) ClientConst.Init(config);
        view.ShowVersion();
    }

    /// <summary>Begins the check, or begins it again after an error.</summary>
    void beginCheckUpdate()
    {
        Log.log("更新检测");
        checkRetryCount++;
        changePrograssText(2);
        if (versionData == null) Log.log("模拟数据");
        onGetNewVersionData(versionData ?? simulateVersionData());
    }

    void onGetNewVersionData(VersionUpdateModel? data)
    {
        if (data == null)
        {
            Log.logError("向中控平台请求新版本数据失败", ClientConst.terminalAPI);
            onResUpdateCommonError();
            return;
        }
        versionData = data;
        if (data.PackageVersion != ClientConst.clientVersion) onHaveNewVersion();
        else StartRoutine(checkAllUpdate());
    }

    protected override void OnCreated()
    {
        instance = this;
        view = Scenes.FindObject("Root/Canvas/content/HotUpdateView")!.Get<HotUpdateView>()!;
    }

    protected override void OnStart()
    {
        BeginCheckUpdate();
        beginCheckUpdate();
    }

    protected override void OnFrame() => DownloadMgr.Instance.Update();

    static VersionUpdateModel simulateVersionData() => new()
    {
        PackageVersion = ClientConst.clientVersion,
        PackageDownloadUrl = "",
        ResPackDownloadUrl = $"{ClientConst.BundleRemoteUrl}{ResConfig.ResPlatfromTag}/",
        ResPacks = [new ResPackVersionModel { PackName = "resMain", PackVersion = "1.0", IsBasePack = true }],
    };

    /// <summary>An older program gets no further than this.</summary>
    void onHaveNewVersion()
    {
        Log.log("新版本下载提示", versionData!.PackageDownloadUrl);
        view.ShowConfirmDialog(GetLanguageDescByID(17), () =>
        {
            Device.OpenUrl(versionData.PackageDownloadUrl ?? "");
            // The dialog that is open now closes behind this.
            TimerManager.instance.FrameOnce(10, onHaveNewVersion, true);
        });
    }

    void beginDownLoad()
    {
        if (updateItems.Count == 0)
        {
            Log.log("需要下载的文件数量为0");
            gameBegin();
            return;
        }
        downList.Clear();
        foreach (var item in updateItems)
            downList.Add(new DownloadUnit
            {
                name = item.bundleData.bName!,
                downUrl = item.remoteBundlePath,
                savePath = item.localBundlePath,
                size = item.bundleData.size,
                sha256 = item.bundleData.sha256 ?? "",
            });
        var total = downList.Sum(static unit => (long)unit.size);
        Log.log("需要下载资源数量为:", updateItems.Count);
        Log.log("需要下载的总大小为:", total);
        view.SetAllSize(total);
        if (total < FreeSize || checkRetryCount > 1) beginDownload2();
        else view.ShowConfirmDialog($"{GetLanguageDescByID(8)}{Util.SizeToMes(total)}。", beginDownload2);
    }

    void beginDownload2()
    {
        changePrograssText(5);
        view.ChangePrograss(0, true);
        view.UpdateCurSize();
        lastSize = lastDownSize = pgIndex = 0;
        DownloadMgr.Instance.DownloadListAsync(new DownloadListRequest([.. downList], onDownOver, onDownPrograss));
    }

    void onDownPrograss(float curSize, float totalSize)
    {
        if (curSize <= lastDownSize) return;
        if ((pgIndex % 3 == 0 || curSize >= totalSize) && curSize > lastSize)
        {
            view.ChangePrograss(curSize / totalSize, false);
            view.UpdateCurSize();
        }
        lastSize = curSize;
        if (pgIndex % 60 == 0)
        {
            view.ChangePrograssSpeed(Util.SizeToMes((long)(curSize - lastDownSize)));
            lastDownSize = curSize;
        }
        pgIndex++;
    }

    void onDownOver(List<DownloadUnit> errorList)
    {
        if (errorList.Count == 0)
        {
            view.ChangePrograssText("100%");
            gameBegin();
            return;
        }
        foreach (var unit in errorList) Log.logError("文件下载失败", unit.name, unit.downUrl);
        showErrorDialog(GetLanguageDescByID(11), beginCheckUpdate);
    }

    /// <summary>Everything is there: from now on the new content counts, and the game begins with it.</summary>
    void gameBegin()
    {
        changePrograssText(6);
        try
        {
            if (manifests.Count > 0) UpdatedPacks.Install(manifests);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.logError(error);
            onResUpdateCommonError();
            return;
        }
        Log.log("启动游戏逻辑");
        // Its own start opens the content and runs the scripts, and shows what goes wrong there.
        Scenes.Load("ClientMain");
    }

    void onResUpdateCommonError() => onCheckGameError(GetLanguageDescByID(9));

    void onCheckGameError(string msg)
    {
        Log.log("当热更新出现错误");
        hasError = true;
        showErrorDialog(msg, beginCheckUpdate);
    }

    void showErrorDialog(string msg, Action callBack) => view.ShowRetryDialog(msg, callBack, onCancle);

    void onCancle()
    {
        Log.logError("退出游戏");
        FrameLoop.Quit();
    }

    void changePrograssText(int id) => view.ChangePrograssText(GetLanguageDescByID(id));

    void beginTime(string tag)
    {
        curTimer = Util.getTimesMillitamp();
        Log.log(tag, curTimer);
    }

    void logTimeUse(string tag)
    {
        var now = Util.getTimesMillitamp();
        Log.log(tag, "耗时", now - curTimer);
        curTimer = now;
    }
}
