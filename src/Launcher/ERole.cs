namespace Tavrin.Launcher;

/// <summary>What the program is in this process.</summary>
[Flags]
enum ERole { Client = 1, Host = 2, Lobby = 4, Server = 8 }

static class RoleNames
{
    /// <summary>Its word on the command line.</summary>
    public static string Name(this ERole role) => role.ToString().ToLowerInvariant();
}
