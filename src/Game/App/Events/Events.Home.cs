using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.App;

public static partial class Events
{
    // Shell: a text until EHomeLandQuickType exists.
    /// <summary>Also for the scripts. int slot, EHomeLandQuickType, int suite.</summary>
    public const string HOMELAND_UPDATE_QUICK_BUILD = nameof(HOMELAND_UPDATE_QUICK_BUILD);
    public static readonly EventName<GuideType> MSG_GUIDE_3D_VFX_SHOW = new();
    /// <summary>The guide, and whether it succeeded.</summary>
    public static readonly EventName<GuideType, bool> MSG_GUIDE_COMPLETE_RESULT = new();
    /// <summary>GuideType.</summary>
    public static readonly EventName<GuideType> MSG_GUIDE_START_INDEX = new();
    /// <summary>GuideType, bool.</summary>
    public static readonly EventName<GuideType, bool> MSG_GUIDE_START_INDEX_RESULT = new();
    /// <summary>GuideType, uint object.</summary>
    public static readonly EventName<GuideType, uint> MSG_GUIDE_START_INDEX_WITHID = new();
    public static readonly EventName<GuideType, UiRect> MSG_GUIDE_VIEW_RECT_SHOW = new();
    /// <summary>SceneObject panel.</summary>
    public static readonly EventName<SceneObject> MSG_GUIDE_VIEW_SHOW = new();
    public static readonly EventName<GuideType, SceneObject> MSG_GUIDE_VIEW_VFX_SHOW = new();
    /// <summary>int display.</summary>
    public static readonly EventName<int> MSG_MOTION_SHOW = new();
}
