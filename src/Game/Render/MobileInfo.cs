namespace Tavrin.Render;

/// <summary>The device, and how much it can draw.</summary>
public static class MobileInfo
{
    /// <summary>Reads the device; at any time again.</summary>
    public static void Init() { }
}
