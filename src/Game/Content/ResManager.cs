namespace Tavrin.Content;

/// <summary>Loads and releases the assets of the packs.</summary>
public static class ResManager
{
    /// <summary>Once a frame: goes on with the loads that are under way.</summary>
    public static void OnUpdate() { }
}
