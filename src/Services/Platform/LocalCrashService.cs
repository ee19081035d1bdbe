using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Tells this machine's own reports who plays. They have begun with the program, before the game asks for them.</summary>
sealed class LocalCrashService : ICrashService
{
    public void Start(string appId, string channel, string version, string user) { }

    public void SetUserId(string uID) => CrashReports.User = uID;
}
