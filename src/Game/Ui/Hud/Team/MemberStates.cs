using Tavrin.Character;

namespace Tavrin.Ui;

/// <summary>The states of a team member that have an icon. A code is the number of a state or of a sub-state.</summary>
public static class MemberStates
{
    public const int None = -1, Offline = 9999;

    static readonly Dictionary<int, string> dicSpriteTest = new()
    {
        [(int)EStateType.Ready] = "dafeichuan",
        [(int)EStateType.Died] = "siwang",
        [(int)ESubStateType.Airplane] = "dafeichuan",
        [(int)ESubStateType.AirshipJump] = "xiaofeichuan",
        [(int)ESubStateType.AirshipOpen] = "tiaosantubiao",
        [(int)ESubStateType.Weak] = "daodi",
        [(int)ESubStateType.Rescued] = "daodi",
        [Offline] = "duanxian",
    };

    public static int getNewestPlayerState(bool isOffline, EStateType state, ESubStateType subState)
    {
        if (isOffline) return Offline;
        if (state is EStateType.Ready or EStateType.Died) return (int)state;
        return dicSpriteTest.ContainsKey((int)subState) ? (int)subState : None;
    }

    public static string IconOf(int code) => TeamPictures.Named(dicSpriteTest[code]);
}
