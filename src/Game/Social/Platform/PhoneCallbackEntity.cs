using Tavrin.App;

namespace Tavrin.Social;

/// <summary>Carries what happens to the phone's screen onto the main thread.</summary>
public sealed class PhoneCallbackEntity
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".device.PhoneCallback";

    public PhoneCallbackEntity() => Loom.Initialize();

    /// <summary>Any thread may call it.</summary>
    public void PhoneStatusChange(int status) => Loom.QueueOnMainThread(() =>
    {
        switch ((PhoneStatus)status)
        {
            case PhoneStatus.SCREEN_ON: GameMain.instance.OnScreenOpen(); break;
            case PhoneStatus.SCREEN_OFF: GameMain.instance.OnScreenLocked(); break;
            case PhoneStatus.USER_PRESENT: GameMain.instance.OnScreenUnLocked(); break;
        }
    });
}
