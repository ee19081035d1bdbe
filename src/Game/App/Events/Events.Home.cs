using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.App;

public static partial class Events
{
    public static readonly EventName HOMElAND_CHANGE_HOMETYPE = new();
    /// <summary>Whether the controls are shown.</summary>
    public static readonly EventName<bool> HOMElAND_ENABLE_MAIN_VIEW = new();
    /// <summary>The house has been built anew.</summary>
    public static readonly EventName HOMElAND_REFRESH_TAG = new();
    /// <summary>Also for the scripts. The slot in reach, and the kind and id of its suite; −1 for no slot and for no suite.</summary>
    public static readonly EventName<int, EHomeLandQuickType, int> HOMELAND_UPDATE_QUICK_BUILD = new();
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
