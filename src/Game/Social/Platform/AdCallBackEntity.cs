namespace Tavrin.Social;

/// <summary>The video was watched to its end and closed.</summary>
public delegate void AdSuccecc();

/// <summary>The video could not be shown.</summary>
public delegate void AdFail();

/// <summary>Lets a script wait for the end of a rewarded video.</summary>
public sealed class AdCallBackEntity : AdCallBack
{
    public AdSuccecc? success;
    public AdFail? fail;

    public void AdShowStatus(int status, string msg)
    {
        switch ((AdStatus)status)
        {
            case AdStatus.SHOW_SUCCESS_CLOSE: success?.Invoke(); break;
            case AdStatus.SHOW_FAILED: fail?.Invoke(); break;
        }
    }
}
