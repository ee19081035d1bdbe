using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Starts the reports of crashes, where there is a service for them.</summary>
public sealed class BugReportor : Component
{
    public const string className = PkgInfo.androidPkgName + ".crash.CrashReport";

    static BugReportor() => Statics.OnReset(() => AppId = LastReport = CutOffFolder = "");

    /// <summary>Where the report of the last run's crash lies; empty when that ended well. The program tells.</summary>
    public static string LastReport { get; set; } = "";

    /// <summary>The folder of the report, if the last run was cut off: by a fault in a driver, by another program, or with the machine.</summary>
    public static string CutOffFolder { get; set; } = "";

    /// <summary>What the service knows the game by. It comes from the settings of the build; without it nothing is reported.</summary>
    public static string AppId { private get; set; } = "";

    static ICrashService? Service => AppId == "" ? null : PlatformClasses.Find<ICrashService>(className);

    public static void InitCrashReportSDK()
    {
        if (Service is not { } service) return;
        service.Start(AppId, "cn-android", "1.0.0", "test");
        EngineLog.Info("Crashes are reported from now on.");
    }

    public static void SetUserId(string uID) => Service?.SetUserId(uID);
}
