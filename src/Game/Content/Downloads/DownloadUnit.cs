namespace Tavrin.Content;

public delegate void DonwloadErrorCallBack(DownloadUnit downUnit, string msg);

public delegate void DonwloadProgressCallBack(DownloadUnit downUnit, int curSize, int allSize);

public delegate void DonwloadCompleteCallBack(DownloadUnit downUnit);

/// <summary>One file to download. Its callbacks come on the main thread.</summary>
public sealed class DownloadUnit
{
    /// <summary>For the log.</summary>
    public string name = "";
    public string downUrl = "";
    /// <summary>The final path. Until it is whole, the file lies beside it with ".temp" behind its name.</summary>
    public string savePath = "";
    /// <summary>In bytes; below 1 the server is asked.</summary>
    public int size;
    /// <summary>As last reported.</summary>
    public int downSize;
    /// <summary>Small hexadecimal digits; empty for no check.</summary>
    public string md5 = "";
    /// <inheritdoc cref="md5"/>
    public string sha256 = "";
    /// <summary>Cancelled, or reported complete: nothing more is reported.</summary>
    public volatile bool isDelete;
    /// <summary>It failed for good.</summary>
    public DonwloadErrorCallBack? errorFun;
    public DonwloadProgressCallBack? progressFun;
    public DonwloadCompleteCallBack? completeFun;
}
