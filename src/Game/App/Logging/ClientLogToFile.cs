using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Writes the client's log into files of its own. Nobody sets it up: the program writes <c>client.log</c> by itself.</summary>
public static class ClientLogToFile
{
    public static void Setup()
    {
        EngineLog.Written += FileLogHandler;
        FileLog.Open(Environment.CurrentDirectory + "/logs/", "VelkarisClientLog");
    }

    static void FileLogHandler(ELogLevel type, string message, object? context) => FileLog.Write(type, message);
}
