using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Where scripts lie that don't come in packs.</summary>
public static class LuaConst
{
    public const string osDir = "Android";

    public static string luaResDir => $"{Folders.Data}/{osDir}/Lua";
}
