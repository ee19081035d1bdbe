namespace Tavrin.App;

public static partial class Events
{
    /// <summary>Also for the scripts. int slot, EHomeLandQuickType, int suite.</summary>
    public const string HOMELAND_UPDATE_QUICK_BUILD = nameof(HOMELAND_UPDATE_QUICK_BUILD);
    /// <summary>GuideType.</summary>
    public const string MSG_GUIDE_3D_VFX_SHOW = nameof(MSG_GUIDE_3D_VFX_SHOW);
    /// <summary>GuideType, bool success.</summary>
    public const string MSG_GUIDE_COMPLETE_RESULT = nameof(MSG_GUIDE_COMPLETE_RESULT);
    /// <summary>GuideType.</summary>
    public const string MSG_GUIDE_START_INDEX = nameof(MSG_GUIDE_START_INDEX);
    /// <summary>GuideType, bool.</summary>
    public const string MSG_GUIDE_START_INDEX_RESULT = nameof(MSG_GUIDE_START_INDEX_RESULT);
    /// <summary>GuideType, uint object.</summary>
    public const string MSG_GUIDE_START_INDEX_WITHID = nameof(MSG_GUIDE_START_INDEX_WITHID);
    /// <summary>GuideType, UiRect.</summary>
    public const string MSG_GUIDE_VIEW_RECT_SHOW = nameof(MSG_GUIDE_VIEW_RECT_SHOW);
    /// <summary>SceneObject panel.</summary>
    public const string MSG_GUIDE_VIEW_SHOW = nameof(MSG_GUIDE_VIEW_SHOW);
    /// <summary>GuideType, SceneObject effect.</summary>
    public const string MSG_GUIDE_VIEW_VFX_SHOW = nameof(MSG_GUIDE_VIEW_VFX_SHOW);
    /// <summary>int display.</summary>
    public const string MSG_MOTION_SHOW = nameof(MSG_MOTION_SHOW);
}
