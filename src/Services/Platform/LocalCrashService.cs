using System.Globalization;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Writes each exception that nobody catches into a file of the folder "crashes".</summary>
sealed class LocalCrashService : ICrashService
{
    string application = "", user = "";

    public void Start(string appId, string channel, string version, string user)
    {
        // Players pass the files on, so the game's id at the service stays out of them.
        (application, this.user) = ($"{version} {channel}", user);
        AppDomain.CurrentDomain.UnhandledException += Report;
    }

    public void SetUserId(string uID) => user = uID;

    void Report(object sender, UnhandledExceptionEventArgs e)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folders.Data, "crashes")).FullName;
        var file = DateTime.UtcNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture) + ".txt";
        File.WriteAllText(Path.Combine(folder, file), $"{application}\nuser {user}\n{e.ExceptionObject}\n");
    }
}
