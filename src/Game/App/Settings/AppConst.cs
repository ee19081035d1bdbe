using Tavrin.Engine;

namespace Tavrin.App;

public static class AppConst
{
    /// <summary>Weapons, damage and character data write more into the log.</summary>
    public static bool DebugModelBoo;

    static AppConst() => Statics.OnReset(() => DebugModelBoo = false);
}
