namespace Tavrin.App;

/// <summary>What the build sets for logins. Scripts don't see it.</summary>
public static class LoginSettings
{
    /// <summary>Shared with the login service: 16 characters of the Base64 alphabet. Part of each login's signature.</summary>
    public static string Salt { get; set; } = "";
}
