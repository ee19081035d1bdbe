using LiteNetLib;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>What the library for UDP has to say goes into the log, not straight to the console.</summary>
sealed class TransportLog : INetLogger
{
    public void WriteNet(NetLogLevel level, string str, params object[] args) => EngineLog.Info(args.Length > 0 ? string.Format(str, args) : str);
}
