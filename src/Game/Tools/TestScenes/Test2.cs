using Tavrin.Engine;
using Tavrin.App;

namespace Tavrin.Tools;

/// <summary>Empty but for a listener to the log, which nobody registers.</summary>
public sealed class Test2 : Component
{
    public static void FileLogHandler(string message, string stackTrace, ELogLevel type) => FileLog.WriteDebug(message);
}
