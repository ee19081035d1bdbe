using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>A character's state on both levels. It is replaced as a whole: every new record counts as a change.</summary>
[WireFormat(typeof(NetworkWriterExtensions), typeof(NetworkReaderExtensions))]
public sealed class CharStateModel
{
    public EStateType CurStateType = EStateType.None;
    public ESubStateType CurSubStateType = ESubStateType.None;

    /// <summary>The second-level state that was just left had finished its work.</summary>
    public bool SubStateIsSuccess;
}
