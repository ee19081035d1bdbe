using System.Globalization;
using Tavrin.Bench;

// A battle's worth of traffic on loopback: Tavrin.Network.Bench [SECONDS]. The clients are this program too.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["--clients", var port, var count, var seconds])
{
    Crowd.Run(int.Parse(port), int.Parse(count), int.Parse(seconds));
    return;
}
Encoding.Run();
BattleServer.Run(args is [var length] ? int.Parse(length) : 60);
