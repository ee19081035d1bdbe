namespace Tavrin.Social;

/// <summary>The names under which the platform knows the game and its services.</summary>
public static class PkgInfo
{
    /// <summary>How the names of the platform's classes begin.</summary>
    public const string androidPkgName = "com.halvard.sdk";

    /// <summary>The application's identifier.</summary>
    public const string identifier = "com.halvard.tavrin";
}
