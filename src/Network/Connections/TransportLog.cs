using LiteNetLib;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// What the library for UDP has to say goes into the log, not straight to the console. Anybody can send datagrams, so
/// only a few lines a minute are written about them.
/// </summary>
sealed class TransportLog : INetLogger
{
    const int MostLinesAMinute = 10;
    const long MinuteMilliseconds = 60_000;

    static readonly Lock gate = new();
    static long minuteEnd;
    static int lines;

    static TransportLog() => Statics.OnReset(static () => minuteEnd = 0);

    /// <summary>Counts a line about a datagram; false when it is one too many. Any thread may ask.</summary>
    public static bool MayWrite()
    {
        lock (gate)
        {
            if (Environment.TickCount64 >= minuteEnd)
            {
                minuteEnd = Environment.TickCount64 + MinuteMilliseconds;
                lines = 0;
            }
            if (lines == MostLinesAMinute) EngineLog.Info("More bad datagrams come; they are not logged for up to a minute.");
            return lines++ < MostLinesAMinute;
        }
    }

    public void WriteNet(NetLogLevel level, string str, params object[] args)
    {
        if (MayWrite()) EngineLog.Info(args.Length > 0 ? string.Format(str, args) : str);
    }
}
