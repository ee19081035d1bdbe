using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The show-off action that a character plays; id 0 means none. The count tells two plays of one action apart.</summary>
[WireFormat(typeof(NetworkWriterExtensions), typeof(NetworkReaderExtensions))]
public readonly record struct DisplayData(uint count, int displayId);
