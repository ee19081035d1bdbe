namespace Tavrin.App;

public static partial class Events
{
    /// <summary>The player set whether a blocked weapon shows. Argument: bool.</summary>
    public const string MSG_WEAPON_BARRIER_STATE = nameof(MSG_WEAPON_BARRIER_STATE);

    /// <summary>The player set whether there is a left fire button. Argument: bool.</summary>
    public const string MSG_FIRELEFT_BTN_STATE = nameof(MSG_FIRELEFT_BTN_STATE);

    /// <summary>The player set whether scopes can be changed in battle. No arguments.</summary>
    public const string BAG_MIRROR_LIST_UPDATE = nameof(BAG_MIRROR_LIST_UPDATE);

    /// <summary>The player set whether marks are shown. Argument: bool.</summary>
    public const string IS_SHOW_MARK = nameof(IS_SHOW_MARK);
}
